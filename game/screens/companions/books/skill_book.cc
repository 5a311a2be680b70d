/*
 * Shows the skills found so far as a book that the side keys turn. Init gathers the pages when the
 * screen opens, each with its explanation and a count of the companions that know the skill, so
 * Update and Draw only read that list. With nothing found there are no pages, which both have to
 * catch before they use the cursor.
 */
#include <algorithm>

#include "game/data/battle/skill.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/screens/companions/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"

namespace game {
namespace {

/// Every skill that has been found, one to a page.
class SkillBook : public SubScreen {
 public:
  void Init() override {
    for (const Skill& skill : App().skillList_) {
      if (!skill.find_) continue;
      const auto knows = [&](const auto& companion) { return companion->CheckSkill(&skill); };
      pages_.push_back(
          {&skill, skill.GetExplain(), std::ranges::count_if(GetPlayer().party_.enemyBox_, knows)});
    }
  }

  void Update() override {
    if (pages_.empty()) {
      Tell(u"発見された特技はありません");
      // Leaves before Wrap would be given a count of 0.
      return Close();
    }
    select_ = Wrap(select_ + SideStep(), Count());
    if (Back() || Selected()) Close();
  }

  void Draw(Graphics& g) override {
    if (pages_.empty()) return;
    const Page& page = pages_.at(static_cast<size_t>(select_));
    DrawPagedWindow(g, u"発見した特技図鑑", select_, Count(), kWindowWidth, 126);
    paint::TextCentred(g, page.skill->name_, {69, 25, 84, 12}, paint::kBlue);
    // The shorter word is translated for the workshop's bills.
    paint::Text(g, MyFormBase::Jp() ? u"消費" : u"消費MP", 190, 25, paint::kGray, paint::kRight);
    paint::Text(g, NumberText(page.skill->useMP_).view(), 203, 25, paint::kBlack, paint::kCentre);
    DrawInnerBox(g, {9, 41, 204, 61});
    paint::TextCentred(g, page.explanation, {14, 46, 194, 52}, paint::kBlack);
    // The second wording has no <0>, so the number passed along matters only to the first.
    paint::Text(
        g, Phrase(page.knownBy > 0 ? u"<0>体が覚えています" : u"誰も覚えていません", page.knownBy),
        111, 106, paint::kBlack, paint::kCentre);
  }

 private:
  struct Page {
    // Points into App().skillList_, whose elements must stay where they are while the book is
    // open.
    const Skill* skill;
    std::u16string explanation;
    int64_t knownBy;
  };

  int Count() const { return static_cast<int>(pages_.size()); }

  std::vector<Page> pages_;
};

}  // namespace

SubFormPtr CreateSkillList() {
  return SubForm::Make<SkillBook>(SubForm::TYPE_SKILL_LIST);
}

}  // namespace game
