/*
 * Finds the program's key for an SDL key press. KeyOf() first looks at the sign that the layout
 * gives the key, then at its place on the keyboard: in the table of single keys, and last in rows
 * where the key follows by counting. The first hit wins. Since letters go by place, the key marked
 * A on a French keyboard counts as Q.
 */
#include "host/window/keys.h"

#include <array>
#include <utility>

namespace host {
namespace {

// The size has to match the rows: a larger one would leave zeroed pairs at the end, which match an
// unknown scancode. Two scancodes may lead to one key, as with Escape. The zeros stand here
// because SDL numbers them after 9, not before 1.
constexpr std::array<std::pair<SDL_Scancode, Key>, 36> kNamedKeys{{
    {SDL_SCANCODE_BACKSPACE, Key::kBackspace},
    {SDL_SCANCODE_TAB, Key::kTab},
    {SDL_SCANCODE_RETURN, Key::kReturn},
    {SDL_SCANCODE_ESCAPE, Key::kEscape},
    {SDL_SCANCODE_AC_BACK, Key::kEscape},
    {SDL_SCANCODE_SPACE, Key::kSpace},
    {SDL_SCANCODE_NONUSHASH, Key::kHash},
    {SDL_SCANCODE_DELETE, Key::kDelete},
    {SDL_SCANCODE_0, Key::kDigit0},
    {SDL_SCANCODE_KP_0, Key::kKeypad0},
    {SDL_SCANCODE_KP_MULTIPLY, Key::kKeypadMultiply},
    {SDL_SCANCODE_KP_DIVIDE, Key::kKeypadDivide},
    {SDL_SCANCODE_KP_PLUS, Key::kKeypadPlus},
    {SDL_SCANCODE_KP_MINUS, Key::kKeypadMinus},
    {SDL_SCANCODE_KP_ENTER, Key::kKeypadEnter},
    {SDL_SCANCODE_KP_PERIOD, Key::kKeypadPeriod},
    {SDL_SCANCODE_LEFT, Key::kLeft},
    {SDL_SCANCODE_UP, Key::kUp},
    {SDL_SCANCODE_RIGHT, Key::kRight},
    {SDL_SCANCODE_DOWN, Key::kDown},
    {SDL_SCANCODE_HOME, Key::kHome},
    {SDL_SCANCODE_END, Key::kEnd},
    {SDL_SCANCODE_PAGEUP, Key::kPageUp},
    {SDL_SCANCODE_PAGEDOWN, Key::kPageDown},
    {SDL_SCANCODE_INSERT, Key::kInsert},
    {SDL_SCANCODE_LSHIFT, Key::kLeftShift},
    {SDL_SCANCODE_RSHIFT, Key::kRightShift},
    {SDL_SCANCODE_LCTRL, Key::kLeftControl},
    {SDL_SCANCODE_RCTRL, Key::kRightControl},
    {SDL_SCANCODE_LALT, Key::kLeftAlt},
    {SDL_SCANCODE_RALT, Key::kRightAlt},
    {SDL_SCANCODE_LGUI, Key::kLeftSystem},
    {SDL_SCANCODE_RGUI, Key::kRightSystem},
    {SDL_SCANCODE_F1, Key::kF1},
    {SDL_SCANCODE_F11, Key::kF11},
    {SDL_SCANCODE_F12, Key::kF12},
}};

/// The key of `code` when it lies in a row of keys that both sides number without gaps.
Key InRow(SDL_Scancode code, SDL_Scancode first, SDL_Scancode last, Key key) {
  // The distance from the first key carries over: SDL_SCANCODE_C lies two after A and gives the
  // key two after kA.
  return code >= first && code <= last ? static_cast<Key>(static_cast<int>(key) + code - first)
                                       : Key::kNone;
}

}  // namespace

Key KeyOf(const SDL_Keysym& pressed) {
  // Some keyboards have these two signs on keys of their own.
  if (pressed.sym == SDLK_HASH) return Key::kHash;
  // SDL leaves Shift out of this value, so Shift+8 on a US keyboard arrives as 8 and not as an
  // asterisk.
  if (pressed.sym == SDLK_ASTERISK) return Key::kAsterisk;
  for (const auto& [code, key] : kNamedKeys) {
    if (code == pressed.scancode) return key;
  }
  const SDL_Scancode code = pressed.scancode;
  // The rows don't overlap, so at most one of the four gives a key, and their order doesn't
  // matter.
  for (const Key key : {InRow(code, SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::kA),
                        InRow(code, SDL_SCANCODE_1, SDL_SCANCODE_9, DigitKey(1)),
                        InRow(code, SDL_SCANCODE_KP_1, SDL_SCANCODE_KP_9, KeypadKey(1)),
                        InRow(code, SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::kF1)}) {
    if (key != Key::kNone) return key;
  }
  return Key::kNone;
}

}  // namespace host
