/*
 * Runs a battle's menus in one of three modes: a notice being read, a target being chosen, or the
 * list. In the list, `Pick` of the derived menu leads on by calling `AskForTarget` or `Refuse`, or
 * does nothing and the list stays. The menu ends with an answer when a target is confirmed, and
 * without one when the player backs out of the list or the list is empty.
 */
#include "game/screens/battle/commands/list_menu.h"

#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/fix_event.h"
#include "game/fighters/skill_outcomes.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/screens/battle/commands/menu_parts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {

bool ListMenu::Updata() {
  scene_.SetSoftLabel(AppData::SOFT_NONE, refusing_ ? AppData::SOFT_NONE : AppData::SOFT_MODORU);
  if (!refusing_) return target_ ? UpdateTarget() : UpdateList();
  if (!scene_.CheckTelop()) return true;
  // Closing the notice ends a menu with an empty list; otherwise the flag drops and the list is
  // shown again.
  refusing_ = list_.empty();
  return !list_.empty();
}

bool ListMenu::UpdateList() {
  Browse();
  list_.Steer();
  if (!scene_.IsPressed(Keys::Select)) return !IsBackPressed();
  if (const std::optional<int> entry = list_.Chosen()) Pick(*entry);
  return true;
}

bool ListMenu::UpdateTarget() {
  target_->Steer();
  if (scene_.IsPressed(Keys::Select)) {
    // The list is not steered while a target is open, so `Chosen` still gives the entry that was
    // picked.
    answer_ = {*list_.Chosen(), target_->Target()};
    return false;
  }
  if (IsBackPressed()) {
    target_.reset();
    scene_.ClearFocus();
  }
  return true;
}

void ListMenu::AskForTarget(std::u16string_view what, TargetChoice::Rule rule, int proposal) {
  // Keeps a view and no copy, so the text must outlive its use in `Draw`.
  picked_ = what;
  target_.emplace(scene_, rule, proposal);
}

void ListMenu::Refuse(std::u16string_view reason) {
  scene_.field.telop_.Announce(reason);
  refusing_ = true;
}

void ListMenu::Draw(Graphics& g, int ofx, int ofy) {
  if (refusing_) return DrawNotice(g, scene_);
  if (target_) return target_->DrawBottomTarget(g, {ofx, ofy}, picked_);
  list_.DrawBottomList(g, {ofx, ofy});
}

bool ListMenu::SetTouchValue(int type, int value) {
  if (!target_) return list_.SetTouchValue(type, value);
  if (type == GameView::VALUE_BATTLE_TARGET) target_->PointAt(value);
  // A touch of another type is taken but ignored, so it can't move the list behind the target.
  return true;
}

void ItemMenu::Init() {
  for (const Consumables& item : AppData::GetInstance().consList_) {
    if (item.num_ < 1 || item.limit_ == Consumables::USE_LIMIT_MAIN) continue;
    // `items_` and `list_` grow together, so an entry's number finds its item in `ItemOf`.
    items_.push_back(&item);
    list_.Add({item.name_, item.num_, item.explain_});
  }
  if (list_.empty()) Refuse(u"アイテムを持っていません");
}

void ItemMenu::Pick(int entry) {
  const Consumables& item = ItemOf(entry);
  const int side = item.BattleUseTarget();
  if (side == Consumables::BATTLE_USE_TARGET_NONE) return;
  if (item.type_ == Consumables::TYPE_CAPTURE && scene_.field.group_->eventGroup_ &&
      !AppData::GetPlayer().CheckEventFlag(Player::FLAG_CAPTURE_EVENT_GROUP)) {
    return Refuse(u"今は捕獲できない");
  }
  const bool revives = item.type_ == Consumables::TYPE_REVIVE;
  AskForTarget(item.name_, {.side = side, .all = IsForWholeParty(item), .fallenToo = revives},
               revives ? FirstFallen(scene_.field.Party()) : 0);
}

void SkillMenu::Init() {
  for (int position = 0; const Skill* skill = User().FindSkill(position); ++position) {
    list_.Add({skill->name_, skill->useMP_, skill->GetExplain()});
  }
  list_.PointAt(User().subCommand_);
  if (list_.empty()) Refuse(u"とくぎを覚えていません");
}

void SkillMenu::Browse() {
  FixEvent& tutorial = AppData::GetInstance().eventList_[EV_FIRST_SELECT_SKILL];
  if (!tutorial.CheckEvent()) tutorial.ExeEvent();
  scene_.MarkCompanion(slot_);
}

void SkillMenu::Pick(int entry) {
  const Skill& skill = *User().FindSkill(entry);
  // MP equal to the cost is enough: a skill for 5 is refused at 4.
  if (User().GetNowParam(Fighter::PARAM_MP) < skill.useMP_) return Refuse(u"MPがたりません");
  const int side = User().SideAimedAt(skill);
  AskForTarget(skill.name_,
               {.side = side,
                .all = skill.range_ == Skill::RANGE_ALL,
                .fallenToo = side == Fighter::TYPE_PLAYER},
               0);
}

}  // namespace game
