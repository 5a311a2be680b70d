/*
 * Builds windows that announce a find or a gift and hand it over. Each Create function puts
 * together a Gain, made of a text, a drawing and, where something is to be given, an action, and
 * GainWindow plays it. The action runs when the player moves on, not when the window is created.
 * The lambdas outlive the Create call: they copy plain numbers and refer to entries of the
 * application's lists, which must stay in place while the window is open.
 */
#include <functional>

#include "framework/util/text/string_util.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "javalib/jstring.h"

namespace game {
namespace {

struct Gain {
  std::u16string text;
  // Called on each paint of the stage, inside its clip, with the window's count of paints to
  // animate by.
  std::function<void(Graphics& g, int frame)> draw;
  /// None for what the player has got already.
  std::function<void()> give = {};
};

/// The player and their first companion cheer at something that they have gained. It counts paints,
/// so that nothing of it is missed.
class GainWindow : public SubScreen {
 public:
  explicit GainWindow(Gain gain) : gain_(std::move(gain)) {}

  void Update() override {
    if (loopCounter_ == 1) App().PlayJingle(RESSND_SE_YOROKOBI);
    // Holding the skip key unrolls the text at once; a count already past that point is kept.
    if (HeldSkipKey()) frame_ = std::max(frame_, kUnrollFrames);
    if (frame_ < kUnrollFrames || !PressedOn()) return;
    if (gain_.give) gain_.give();
    Close();
  }

  void Draw(Graphics& g) override {
    // While another window covers this one, it neither draws nor counts, so the unrolling waits.
    if (!IsOnTop()) return;
    frame_ = NextCount(frame_);
    AddScreenClick();
    DrawEventWindow(g);
    DrawText(g);
    DrawStage(g);
    if (frame_ >= kUnrollFrames) DrawPressMark(g, 196, 162);
  }

 private:
  static constexpr int kUnrollFrames = 17;

  void DrawText(Graphics& g) const {
    // Opens by 3 a paint: 30 high after 10 paints, 51 after 17, then the full 53.
    const paint::Clip unrolled(g, {18, 115, 182, frame_ > kUnrollFrames ? 53 : 3 * frame_});
    paint::TextIn(g, gain_.text, {18, 115, 182, 53}, 0x252336, paint::kCentre | paint::kMiddle, 4);
  }

  void DrawStage(Graphics& g) const {
    const paint::Clip clip(g, {18, 33, 182, 82});
    DrawMeadow(g, 19, 36);
    DrawPlayer(g, 44, 104, anim::body::CHEER_RIGHT, frame_);
    // With an empty box the player cheers alone.
    if (const auto& box = GetPlayer().party_.enemyBox_; !box.empty()) {
      DrawWalking(g, App().enemyList_[box.front()->id_], anim::enemy::CHEER, 176, 104, frame_);
    }
    paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 71, 37);
    gain_.draw(g, frame_);
  }

  const Gain gain_;
  int frame_ = 0;
};

AppData& App() {
  return AppData::GetInstance();
}

SubFormPtr Announce(Gain gain) {
  return SubForm::Make<GainWindow>(SubForm::TYPE_GAME_EVENT, std::move(gain));
}

/// A model need not have a message for its discovery.
std::u16string GetText(int eventID, std::u16string_view arguments = {}) {
  if (!App().eventMsgs_.Has(eventID)) return {};
  return AppData::Replace(GetEventMessage(eventID).text, arguments);
}

// Leaves `give` empty; a caller whose event hands something over sets it afterwards.
Gain MeetPerson(int eventID, int index) {
  const Character& person = App().charList_[index];
  return {GetText(eventID, person.name_), [&person](Graphics& g, int frame) {
            constexpr int kWalk = anim::body::WALK_DOWN;
            // The paint count runs on past the walk's length, so it is wrapped to repeat the
            // motion.
            person.Draw(g, 109, 100, kWalk, frame % CountFrames(*App().resBody_, kWalk));
            AppData::DrawBalloon(g, AppData::BALLOON_ARIGATOU, 109, 82);
          }};
}

/// On a block of land of this height. Answers the top of the cell.
int DrawModel(Graphics& g, const ChipModel& model, int height = 2) {
  // The cell's top is measured upwards from 84. A height outside the list throws.
  const int top = 84 - ChipModel::heightList.at(height);
  App().chipModel_[model.heightType_].Draw(g, 79, top, height);
  model.Draw(g, 79, top, 0);
  return top;
}

// Draws the stop on land of height 3 and answers its top, from which the vehicle is placed. Flying
// needs no stop and gets the fixed 80, as does a type of stop that no model has.
int DrawStop(Graphics& g, int moveType) {
  constexpr int kNoStop = 80;
  if (moveType == VehicleModel::MOVE_TYPE_SKY) return kNoStop;
  const int type =
      moveType == VehicleModel::MOVE_TYPE_ROAD ? ChipModel::TYPE_BUSSTOP : ChipModel::TYPE_STATION;
  const auto stop = std::ranges::find(App().chipModel_, type, &ChipModel::type_);
  return stop == App().chipModel_.end() ? kNoStop : DrawModel(g, *stop, 3);
}

// Places the vehicle relative to the top of its stop; for sea routes nothing is drawn. By air,
// where that top is 80, a model at level 0 is drawn at 103 and one at another level at 91, with a
// frame number that advances 8 times as fast.
void DrawVehicle(Graphics& g, const VehicleModel& model, int moveType, int frame) {
  if (moveType == VehicleModel::MOVE_TYPE_SEA) return;
  const int top = DrawStop(g, moveType);
  if (moveType == VehicleModel::MOVE_TYPE_ROAD) {
    model.DrawMain(g, 105, top + 16, 0, frame / 8, VehicleModel::ANGLE_RIGHT);
  } else if (moveType == VehicleModel::MOVE_TYPE_RAILROAD) {
    model.DrawMain(g, 117, top + 15, 0, frame / 8, VehicleModel::ANGLE_DOWN);
  } else if (model.lv_ == 0) {
    model.DrawMain(g, 109, top + 23, 0, frame / 8, VehicleModel::ANGLE_DOWN);
  } else {
    model.DrawMain(g, 109, top + 11, 0, frame, VehicleModel::ANGLE_DOWN);
  }
}

// What `index` refers to depends on `opcode`: an entry in the list of models, items or equipment,
// or a kind of point. Other opcodes give an empty name.
std::u16string GetGiftName(int opcode, int index) {
  switch (opcode) {
    case FixEvent::EVENT_TYPE_GET_CHIP:
      return App().chipModel_[index].name_;
    case FixEvent::EVENT_TYPE_GET_ITEM:
      return App().consList_[index].name_;
    case FixEvent::EVENT_TYPE_GET_EQUIP:
      return App().equipList_[index].name_;
    case FixEvent::EVENT_TYPE_GET_POINT:
      return MyFormBase::LT(Player::GetPointName(static_cast<Player::POINT>(index))).str();
  }
  return {};
}

void DrawGift(Graphics& g, int opcode, int index, int count) {
  constexpr int kTimes = 10, kY = 80;
  // From two pieces on, the icon moves left from 101 to 85 to make room for the number.
  const int x = count >= 2 ? 85 : 101;
  switch (opcode) {
    case FixEvent::EVENT_TYPE_GET_CHIP:
      // A model is shown without its count, even when several are given.
      DrawModel(g, App().chipModel_[index]);
      return;
    case FixEvent::EVENT_TYPE_GET_ITEM:
      App().consList_[index].DrawIcon(g, x, kY);
      break;
    case FixEvent::EVENT_TYPE_GET_EQUIP:
      App().equipList_[index].DrawIcon(g, x, kY);
      break;
    case FixEvent::EVENT_TYPE_GET_POINT:
      paint::Common(g, anim::com::POINT_ICON, x, kY, index);
      break;
    default:
      return;
  }
  if (count < 2) return;
  paint::Common(g, anim::com::DIGITS_POINTS, 107, 84, kTimes);
  paint::Number(g, anim::com::DIGITS_POINTS, count, 129, 84, paint::kCentre);
}

// Takes a frame that it does not use, because it is stored directly as a Gain's `draw`.
void DrawCoins(Graphics& g, int /*frame*/) {
  for (const Pixel at : {Pixel{99, 80}, Pixel{106, 84}, Pixel{103, 78}}) {
    paint::Common(g, anim::com::COIN, at.x, at.y);
  }
}

}  // namespace

SubFormPtr CreateRescueEvent(int eventID, int charIndex) {
  Gain gain = MeetPerson(eventID, charIndex);
  // Copies the index, as the parameter is gone by the time the player confirms and the resident is
  // added.
  gain.give = [charIndex] { AppData::GetPlayer().AddMapResident(charIndex); };
  return Announce(std::move(gain));
}

SubFormPtr CreateFindGuest(int eventID, int charID) {
  return Announce(MeetPerson(eventID, charID));
}

SubFormPtr CreateOpenRoadEvent(int eventID, RouteEventMode mode, std::u16string_view rep) {
  const int moveType = mode;  // the two are numbered alike
  // A negative index from the search becomes 0, and vehicle 0 may have another move type. The
  // lambda therefore keeps `moveType` itself instead of reading it from the model.
  const VehicleModel& model = App().vehicleList_[std::max(VehicleModel::FindIndex(moveType, 0), 0)];
  return Announce({GetText(eventID, rep), [&model, moveType](Graphics& g, int frame) {
                     DrawVehicle(g, model, moveType, frame);
                   }});
}

SubFormPtr CreateVehicleLvup(int eventID, int modelID, std::u16string_view rep) {
  const VehicleModel& model = App().vehicleList_[modelID];
  return Announce({GetText(eventID, rep), [&model](Graphics& g, int frame) {
                     DrawVehicle(g, model, model.moveType_, frame);
                   }});
}

SubFormPtr CreateFindChip(int eventID, int modelID) {
  const ChipModel& model = App().chipModel_[modelID];
  return Announce({GetText(eventID, model.name_),
                   [&model](Graphics& g, int /*frame*/) { DrawModel(g, model); }});
}

SubFormPtr CreateGetEvent(int eventID, int scrID, int index, int getNum) {
  // Name and number are passed as one argument string, joined by a tab.
  return Announce({GetText(eventID, GetGiftName(scrID, index) + u"\t" + JString::ValueOf(getNum)),
                   [=](Graphics& g, int /*frame*/) { DrawGift(g, scrID, index, getNum); },
                   [=] { FixEvent::Gain(scrID, index, getNum); }});
}

SubFormPtr CreateMoneyGetEvent(int eventID, int money) {
  // The amount is put in through its own marker, so GetText gets no arguments here.
  return Announce({StringUtil::Replace(GetText(eventID), u"<money>", AppData::CommaSeparate(money)),
                   DrawCoins,
                   [money] { AppData::GetPlayer().AddMoney(Player::MONEY_TYPE_OTHER, money); }});
}

}  // namespace game
