/*
 * Builds a menu from a table of labels and member functions. Update moves the selection and calls
 * the chosen entry's function, while Draw lays out one button and one touch area for each entry.
 * Choosing a language spans several updates: ChooseLanguage pushes a form and keeps it, and a
 * later Update takes its result. Starting over is left to the caller's callback, after a question.
 */
#include "demo/menu_form.h"

#include "demo/texts.h"
#include "framework/app/dialog.h"
#include "framework/forms/dialog_form.h"
#include "framework/forms/form_manager_base.h"
#include "framework/forms/window_style.h"
#include "framework/lang/language.h"
#include "framework/resources/sound_player.h"
#include "javalib/numbers.h"

namespace demo {

using velmo::loom::Canvas;
using velmo::loom::Dialog;
using velmo::loom::DialogForm;
using velmo::loom::FormManagerBase;
using velmo::loom::Graphics;
using velmo::loom::JInteger;
using velmo::loom::Language;
using velmo::loom::LanguageSelectForm;
using velmo::loom::SoundPlayer;
using velmo::loom::WindowStyle;

namespace {

constexpr int kWidth = 130, kButtonWidth = 106, kStep = 24, kMargin = 10;

}  // namespace

// The order here is the order on the screen, and select_ is an index into it.
MenuForm::MenuForm(std::function<void()> startOver)
    : LibraryFormBase(2),
      entries_{{u"つづける", &MenuForm::Continue},
               {u"ことば", &MenuForm::ChooseLanguage},
               {u"音楽を とめる", &MenuForm::SwitchMusic},
               {u"はじめから", &MenuForm::AskToStartOver},
               {u"おわる", &MenuForm::Leave}},
      startOver_(std::move(startOver)) {}

bool MenuForm::Init() {
  SetSoftLabel(u"", u"戻る");
  choices_ = static_cast<int>(entries_.size());
  return LibraryFormBase::Init();
}

bool MenuForm::Update() {
  LibraryFormBase::Update();
  // The result is read at once, so this relies on the menu not being updated while the language
  // form is open above it.
  if (languages_) TakeLanguage();
  if (canvas_->CheckKeyRepeat(Canvas::KEY_UP)) MoveSelection(-1);
  if (canvas_->CheckKeyRepeat(Canvas::KEY_DOWN)) MoveSelection(1);
  // Going back comes first, so no entry is chosen in the step that closes the menu.
  if (IsPushSoftLabel(u"戻る", 0)) {
    Pop();
  } else if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    (this->*entries_[static_cast<size_t>(select_)].choose)();
  }
  return true;
}

void MenuForm::ChooseLanguage() {
  std::vector<std::u16string> names;
  int current = 0;
  for (const auto& pack : Language::GetSystemLanguagePackFiles()) {
    // The size before the title is added is this pack's index: the third pack gives 2. Without a
    // match the first stays selected.
    if (pack.File == Language::GetLanguagePackFile()) current = static_cast<int>(names.size());
    names.push_back(pack.Title);
  }
  languages_ = std::make_shared<LanguageSelectForm>(std::move(names), current, std::nullopt);
  Push(languages_);
}

void MenuForm::TakeLanguage() {
  // Emptying languages_ here makes sure that the result is taken once. The form lives until the
  // end of this statement, and the result is copied out of it.
  const auto chosen = std::exchange(languages_, nullptr)->GetResults()[0];
  if (!chosen) return;
  const auto packs = Language::GetSystemLanguagePackFiles();
  // The result is an index written as text, so the packs must come in the same order as when the
  // names were listed: "2" is the third. An index outside the list throws.
  Language::SetLanguagePack(packs.at(static_cast<size_t>(JInteger::ParseInt(*chosen))).File,
                            std::nullopt, true);
  // Only after the pack is set, because LoadTexts asks for the current language.
  LoadTexts();
}

void MenuForm::SwitchMusic() {
  SoundPlayer& player = SoundPlayer::GetInstance();
  player.SetMute(SoundPlayer::TYPE_BGM, !player.IsMute(SoundPlayer::TYPE_BGM));
}

void MenuForm::AskToStartOver() {
  DialogForm::Start(Dialog::DIALOG_YESNO, u"確認", u"島を はじめの すがたに もどしますか？",
                    std::nullopt, [this](int result) {
                      if (result != Dialog::BUTTON_YES) return;
                      startOver_();
                      // Last, since closing may release this menu, which owns the callback.
                      Pop();
                    });
}

void MenuForm::Leave() {
  FormManagerBase::GetInstance()->ShowTerminationDialog();
}

void MenuForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const auto screen = GetScreenSize();
  // Five entries need 5 * 24 + 10 = 130 pixels below the title.
  const int height = WindowStyle::TITLE_H + choices_ * kStep + kMargin;
  const int left = (static_cast<int>(screen.Width) - kWidth) / 2;
  const int top = (static_cast<int>(screen.Height) - height) / 2;
  WindowStyle::Darken(g, screen, 96);
  WindowStyle::DrawWindow(g, static_cast<float>(left), static_cast<float>(top), kWidth, height,
                          u"メニュー");
  const bool silent = SoundPlayer::GetInstance().IsMute(SoundPlayer::TYPE_BGM);
  for (int i = 0; i < choices_; ++i) {
    const Entry& entry = entries_[static_cast<size_t>(i)];
    const int x = left + (kWidth - kButtonWidth) / 2;
    const int y = top + WindowStyle::TITLE_H + kMargin + i * kStep;
    // The entry is known by its function, not its position, so the table can be reordered.
    const bool offers_music = entry.choose == &MenuForm::SwitchMusic && silent;
    WindowStyle::DrawButton(g, static_cast<float>(x), static_cast<float>(y), kButtonWidth,
                            offers_music ? u"音楽を ならす" : entry.label, i == select_);
    // The area begins 3 pixels above the button and is 23 high. With rows 24 apart, neighbours
    // leave one pixel free and never overlap.
    AddTouch(ID_DLGCMD, x, y - 3, kButtonWidth, kStep - 1, Tv(VALUE_SELECT, i), nullptr);
  }
}

}  // namespace demo
