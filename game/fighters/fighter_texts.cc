/*
 * Puts a fighter's name and condition into words. An ailment's number is first turned into an
 * error number, which picks a pair of sentences: one for while it lasts, one for when it is over.
 * The coloured labels have a table of their own and go by the ailment's number directly.
 */
#include "framework/lang/language.h"
#include "game/data/enemy.h"
#include "game/fighters/fighter.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

struct ActErrorTexts {
  std::u16string_view lasting, over;
};
// Indexed by `ERR_ACT_TYPE_DEAD` to `ERR_ACT_TYPE_POISON`, so the rows must keep that order.
constexpr std::array<ActErrorTexts, 5> kActErrors{{
    {u"<0>は大ケガで動けない", u"<0>は復帰した"},
    {u"<0>は眠っている", u"<0>は目を覚ました"},
    {u"<0>は痺れて動けない", u"<0>の痺れがとれた"},
    {u"<0>は混乱している", u"<0>は正気に戻った"},
    {u"<0>は毒におかされている", u"<0>から毒がきえさった"},
}};

struct AilmentLabel {
  int state;
  std::u16string_view color, full, brief;
};
// The order here is the order in which the labels are shown.
constexpr AilmentLabel kLabels[] = {
    {Fighter::BODY_STATE_SLEEP, u"28,255,255", u"睡眠", u"睡"},
    {Fighter::BODY_STATE_PARALYSIS, u"255,206,16", u"麻痺", u"麻"},
    {Fighter::BODY_STATE_POISON, u"254,0,254", u"毒", u"毒"},
    {Fighter::BODY_STATE_CONFU, u"254,254,0", u"混乱", u"混"},
};

std::u16string Coloured(std::u16string_view color, std::u16string_view text) {
  return u"<co=" + std::u16string(color) + u">" + Language::LT(text).str() + u"</co>";
}

// The member pointer picks the sentence. A type outside the table, such as `kNone` for a fighter
// that nothing ails, gives an empty text.
std::u16string Describe(const Fighter& fighter, int type,
                        std::u16string_view ActErrorTexts::*text) {
  if (!Arithmetic::CheckLength(kActErrors, type)) return {};
  return Language::LT(kActErrors[type].*text, fighter.GetName());
}

}  // namespace

const std::u16string& Fighter::GetName() const {
  return IsCompanion() ? model_->name_ : letteredName_;
}

std::u16string Fighter::ToString() const {
  std::u16string text = u"Fighter:" + GetName();
  for (const Command& command : script_) {
    const std::string elements = " [" + command.ToString() + "]";
    text.append(elements.begin(), elements.end());
  }
  return text;
}

// `nameNum_` holds the letter's character code, so 66 puts a B after the name. It must be called
// again whenever the monster or the letter is set.
void Fighter::NameWithLetter() {
  letteredName_ = model_->name_ + u' ' + static_cast<char16_t>(nameNum_);
}

// Sleep, paralysis and confusion have the same numbers in both enumerations. Poison is 0 as an
// ailment, which would read as `ERR_ACT_TYPE_DEAD`, so it alone is translated.
int Fighter::ActErrorOf(int bodyState) {
  return bodyState == BODY_STATE_POISON ? ERR_ACT_TYPE_POISON : bodyState;
}

int Fighter::GravestActError() const {
  if (dead_) return ERR_ACT_TYPE_DEAD;
  for (const int state :
       {BODY_STATE_SLEEP, BODY_STATE_PARALYSIS, BODY_STATE_CONFU, BODY_STATE_POISON}) {
    if (BodyStateCheck(state)) return ActErrorOf(state);
  }
  return kNone;
}

std::u16string Fighter::GetActErrStr(int type) const {
  return Describe(*this, type == kNone ? GravestActError() : type, &ActErrorTexts::lasting);
}

// Without a type it goes by what ails the fighter now, so it has to be asked before the ailment is
// taken away.
std::u16string Fighter::GetActErrReturnStr(int type) const {
  return Describe(*this, type == kNone ? GravestActError() : type, &ActErrorTexts::over);
}

std::u16string Fighter::GetActErrAllName(bool shortForm) const {
  // A fallen fighter gets this one label, whatever else it suffers from.
  if (dead_) return Coloured(u"255,0,0", u"大ケガ");
  std::u16string labels;
  for (const AilmentLabel& label : kLabels) {
    if (!BodyStateCheck(label.state)) continue;
    labels += Coloured(label.color, shortForm ? label.brief : label.full) + u' ';
  }
  return labels;
}

std::u16string Fighter::GetNotEffectStr() const {
  return Language::LT(u"<0>に効果がなかった", GetName());
}

}  // namespace game
