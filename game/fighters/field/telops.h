#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

class Fields;

/// With a blank between them where the language has blanks.
std::u16string JoinWords(std::u16string_view first, std::u16string_view second);

/// The running text of a battle. Three lines stand still; a fourth pushes the first one out. A part
/// of `Battlefield`.
class Telops {
 public:
  static constexpr int TELOP_HEIGHT = 16, TELOP_SPEED = 2;
  static constexpr int kStandingLines = 3;

  struct Line {
    std::u16string text;
    int y = 0;
  };

  /// As it stands.
  void AddTelop(std::u16string_view text);
  /// Translated, with the texts and numbers in place of "<0>", "<1>" and so on.
  void Tell(std::u16string_view text, const auto&... parts) {
    std::u16string arguments;
    (Append(arguments, parts), ...);
    AddTranslated(text, arguments);
  }
  /// The same, alone in the middle of the box.
  void Announce(std::u16string_view text, const auto&... parts) {
    DeleteTelop();
    AddTelop({});
    Tell(text, parts...);
  }
  void DeleteTelop() { lines_.clear(); }

  void UpdataTelop();
  /// For whoever waits until the text has been read: true when there is none, or none any more
  /// because it is `dismissed`.
  bool CheckTelop(bool dismissed);

  const std::vector<Line>& Lines() const { return lines_; }
  /// Whether somebody has waited for the reader in this frame.
  bool IsAwaited() const { return awaited_; }

  void ListFields(Fields& fields);

 private:
  static void Append(std::u16string& arguments, std::u16string_view text);
  static void Append(std::u16string& arguments, int number);
  void AddTranslated(std::u16string_view text, std::u16string_view arguments);

  std::vector<Line> lines_;
  bool awaited_ = false;
};

}  // namespace game
