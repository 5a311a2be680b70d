/*
 * Pairs each label of a message box with the result its button reports. The labels come from the
 * comma-separated commands or, when those are empty, from the type's translated defaults; type and
 * position then decide the result.
 */
#include "framework/platform/boxes/dialog_buttons.h"

#include "framework/platform/boxes/dialog.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"

namespace velmo::loom {
namespace {

std::vector<std::u16string> OwnLabels(int type) {
  if (type == Dialog::DIALOG_YESNO)
    return {Translator::Get().LT(u"はい"), Translator::Get().LT(u"いいえ")};
  if (type == Dialog::DIALOG_YESNOCANCEL) {
    return {Translator::Get().LT(u"はい"), Translator::Get().LT(u"いいえ"),
            Translator::Get().LT(u"中止")};
  }
  return {Translator::Get().LT(u"了解")};
}

int ResultOf(int type, size_t button, bool own) {
  constexpr int kAnswers[] = {Dialog::BUTTON_YES, Dialog::BUTTON_NO, Dialog::BUTTON_CANCEL};
  const bool asks = type == Dialog::DIALOG_YESNO || type == Dialog::DIALOG_YESNOCANCEL;
  // Custom labels on a question still answer by position, so the second of "A,B" reports
  // BUTTON_NO.
  if (asks && button < std::size(kAnswers)) return kAnswers[button];
  const bool tells = type >= Dialog::DIALOG_INFO && type <= Dialog::DIALOG_ERROR;
  // A button of a notice gives BUTTON_OK, as does a type's own single label; custom labels on
  // other types give their index, 0 for the first.
  return tells || own ? Dialog::BUTTON_OK : static_cast<int>(button);
}

}  // namespace

std::vector<DialogButton> MakeDialogButtons(int type, std::u16string_view commands) {
  const bool own = commands.empty();
  const std::vector<std::u16string> labels =
      own ? OwnLabels(type) : StringUtil::Split(commands, u",");
  std::vector<DialogButton> buttons;
  for (size_t i = 0; i < labels.size(); ++i) buttons.push_back({labels[i], ResultOf(type, i, own)});
  return buttons;
}

}  // namespace velmo::loom
