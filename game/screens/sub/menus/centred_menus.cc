#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/numbers/events.h"
#include "game/screens/sub/menus/menu_screen.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/texts.h"

namespace game {
namespace {

class SaveMenu : public MenuScreen {
 public:
  SaveMenu(int x, int y) : MenuScreen(x, y) {}

 private:
  void AddRows() override { menus_ = {MENU_CONTINUE, MENU_NEWGAME, MENU_DELETE}; }

  void Choose(MenuId id) override {
    if (id == MENU_CONTINUE) {
      Close(SAVE_MENU_CONTINUE);
    } else if (id == MENU_DELETE) {
      Confirm(
          u"今のセーブデータは\n消えてしまいます", [this] { Close(SAVE_MENU_DELETE); },
          SubForm::kNo);
    } else {
      Await(CreateOverwriteQuestion(), [this](int answer) {
        if (answer == SubForm::kYes) Close(SAVE_MENU_NEW_GAME);
      });
    }
  }
};

class UseItemMenu : public MenuScreen {
 public:
  UseItemMenu(const Consumables& item, int x, int y) : MenuScreen(x, y), item_(item) {}

 private:
  void AddRows() override { menus_ = {MENU_USE, MENU_CREATE}; }
  void Choose(MenuId id) override { Close(id == MENU_USE ? Use() : Create()); }

  int Use() {
    if (item_.num_ < 1) return Refuse(u"<0>を\nもっていません");
    const bool usable = item_.limit_ != Consumables::USE_LIMIT_BATTLE;
    RunEvent(usable ? EV_USE_ITEM : EV_NOT_USE_ITEM, item_.name_);
    return usable ? USE_ITEM_USE : SubForm::kBackedOut;
  }

  int Create() {
    const int verdict = item_.IsCreate();
    if (verdict == Consumables::CREATE_NO_RECIPE) return Refuse(u"<0>は作成できません");
    if (verdict == Consumables::CREATE_NO_ROOM) return Refuse(u"<0>を\nこれ以上作成できません");
    return USE_ITEM_CREATE;
  }

  int Refuse(std::u16string_view reason) {
    Tell(Phrase(reason, item_.name_));
    return SubForm::kBackedOut;
  }

  const Consumables& item_;
};

class EquipMenu : public MenuScreen {
 public:
  EquipMenu(const Equip& equip, int x, int y) : MenuScreen(x, y), equip_(equip) {}

 private:
  void AddRows() override { menus_ = {MENU_GOUSEI, MENU_EQUIP}; }

  void Choose(MenuId id) override {
    if (equip_.num_ < 1) {
      LeaveFor(SubForm::MakeDialog(Phrase(u"<0>を持っていません", equip_.name_)));
    } else if (id == MENU_GOUSEI && !equip_.CheckComp()) {
      LeaveFor(SubForm::MakeDialog(u"この装備は合成できません"));
    } else {
      Close(id == MENU_EQUIP ? EQUIP_MENU_EQUIP : EQUIP_MENU_COMPOSE);
    }
  }

  const Equip& equip_;
};

class MasterMenu : public MenuScreen {
 public:
  MasterMenu(bool canChoose, int x, int y) : MenuScreen(x, y), canChoose_(canChoose) {}

 private:
  void AddRows() override {
    AddMenu(MENU_IS_MASTER, canChoose_);
    AddMenu(MENU_PASSWORD);
    AddMenu(MENU_MASTER_GOOD_BAY);
  }

  void Choose(MenuId) override { Close(canChoose_ ? select_ : MASTER_MENU_PASSWORD + select_); }

  const bool canChoose_;
};

}  // namespace

SubFormPtr CreateOverwriteQuestion() {
  return SubForm::MakeDialog(u"今のセーブデータに\n上書きされます", SubForm::BUTTONSTR_HAI_IIE,
                             SubForm::kNo);
}

SubFormPtr CreateSaveMenu(int x, int y) {
  return SubForm::Make<SaveMenu>(SubForm::TYPE_SAVE_MENU, x, y);
}

SubFormPtr CreateUseItemMenu(const Consumables& item, int x, int y) {
  return SubForm::Make<UseItemMenu>(SubForm::TYPE_ITEM_LIST_USE_ITEM, item, x, y);
}

SubFormPtr CreateEquipMenu(const Equip& equip, int x, int y) {
  return SubForm::Make<EquipMenu>(SubForm::TYPE_ITEM_LIST_EQUIP_MENU, equip, x, y);
}

SubFormPtr CreateMasterMenu(bool canChoose, int x, int y) {
  return SubForm::Make<MasterMenu>(SubForm::TYPE_MASTER_MENU, canChoose, x, y);
}

}  // namespace game
