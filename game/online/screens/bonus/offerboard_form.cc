/*
 * Holds the two forms of the offer wall and the functions that open them. Their base class runs
 * the common part of an update and leaves the rest to Step. Wall shows the offers and waits until
 * their state says that they are gone or have failed. Award plays a short scene and then moves the
 * balance into the player's medals. PushOnce keeps a second form of the same class off the stack.
 */
#include "game/online/screens/bonus/offerboard_form.h"

#include <algorithm>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/online/offer_wall/offerboard.h"
#include "game/online/screens/connect_form.h"
#include "game/online/screens/strokes.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

class OfferboardForm : public MyFormBase {
 public:
  static constexpr int FORMID_OFFERBOARD = 907;

  explicit OfferboardForm(Offerboard& offerboard)
      : MyFormBase(FORMID_OFFERBOARD), offerboard_(offerboard) {}

  bool Update() final {
    MyFormBase::Update();
    // Both forms return false from CheckMainWindow, and the forms are drawn from here instead.
    formMan_->DrawAllForms();
    SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
    Step();
    return true;
  }
  bool CheckMainWindow() final { return false; }
  std::u16string ToString() const final { return u"OfferboardForm"; }

 protected:
  virtual void Step() = 0;

  Offerboard& offerboard_;
};

class Wall final : public OfferboardForm {
 public:
  using OfferboardForm::OfferboardForm;

  bool Init() override {
    MyFormBase::Init();
    offerboard_.ShowOffers();
    // The save screen goes on top of this form, which then waits below it. That is why Draw shows
    // the connection only while this form is the top one.
    return Push(CreateSaveScreen());
  }

  void Draw(Graphics& g) override {
    if (AppData::IsTopForm(this)) ConnectForm::DrawConnect(g);
  }

 private:
  void Step() override {
    // The state is read once, so that both tests below see the same value. A failure leaves a
    // message and closes, None closes silently, and any other state keeps waiting.
    const Offerboard::OfferState state = offerboard_.GetOfferState();
    if (state == Offerboard::OfferState::Failed) Push(u"通信に失敗しました");
    if (state == Offerboard::OfferState::Failed || state == Offerboard::OfferState::None) Pop();
  }
};

/// The balance is lowered only as the medals are credited, so that quitting before loses nothing.
class Award final : public OfferboardForm {
 public:
  using OfferboardForm::OfferboardForm;

  bool Init() override {
    paint::LoadPictures(resBilling_, u"billing.dat");
    return MyFormBase::Init();
  }

  void Draw(Graphics& g) override {
    const paint::Origin corner(g, 0, 0);
    const WindowArea area = DrawWindow(g, 214, 118, u"報告", 6, 4, 7, WNDFLAG_BOX);
    DrawStage(g, area.box.left, area.box.top);
    DrawWords(g, area.box.left, area.box.top);
    if (frame_ >= kClosable) {
      paint::Common(g, anim::com::AWARD_NEXT, area.content.right - 17, area.content.bottom - 14);
    }
    AddScreenClick();
  }

 private:
  // Frames.
  static constexpr int kJump = 20, kUnroll = 25, kClosable = 50;

  void Step() override {
    // Tested before frame_ advances, so the sound goes with the very first step.
    if (frame_ == 0) apdat_->PlaySe(RESSND_SE_01);
    frame_ = NextCount(frame_);
    if (frame_ >= kClosable) GetSeb(*apdat_->resCom_, anim::com::AWARD_NEXT).Frame();
    if (!canvas_->CheckKeyPulse(Keys::Select)) return;
    if (frame_ >= kClosable) return Credit();
    // A key before the end skips to frame 50 instead of closing, so it takes a second press to
    // credit the medals.
    frame_ = kClosable;
  }

  // The same balance_ is credited and subtracted, so anything added to the offer wall's balance
  // since the form was made is left for another report. Both changes come before the save screen,
  // so that they are saved together.
  void Credit() {
    apdat_->AddTicket(balance_, Player::RESEARCH_ADD_OTHER, GET_COIN_TYPE::OFFERBOARD);
    offerboard_.SubBalance(balance_);
    Push(CreateSaveScreen());
    Pop();
  }

  void DrawStage(Graphics& g, int left, int top) {
    using namespace anim::billing;
    paint::Frame(g, resBilling_, AWARD_SCENE, left + 4, top + 6, 0);
    // The figure holds frame 0 until the jump begins.
    paint::Frame(g, resBilling_, JUMPING, left + 46, top + 70,
                 frame_ < kJump ? 0 : frame_ % CountFrames(resBilling_, JUMPING));
    paint::Frame(g, resBilling_, MEDAL, left + 24, top + 15);
    paint::Frame(g, resBilling_, GET_LABEL, left + 44, top + 18);
    if (frame_ >= 4 && frame_ < kJump) {
      // Frames 4 to 19 give pictures 0 to 3, four frames each.
      paint::Frame(g, resBilling_, BURST, left + 32, top + 23, (frame_ - 4) / 4);
    }
  }

  void DrawWords(Graphics& g, int left, int top) const {
    {
      const int slide = Graph::Easing(-80, 0, 10, std::min(frame_, 10), -80);
      const paint::Clip line(g, {left + 98, top + 16, 100, 16});
      paint::Text(g, LT(u"ﾒﾀﾞﾙ <0>枚", balance_), left + 148 + slide, top + 16, paint::kBlue,
                  paint::kCentre);
    }
    if (frame_ <= kUnroll) return;
    const Rect box(left + 98, top + 41, 100, 30);
    // The clip grows by one row per frame: at frame 40 it shows 15 of the 30 rows, and from 55 the
    // whole text.
    const paint::Clip unrolled(g, {box.X, box.Y, box.Width, std::min(frame_ - kUnroll, 40)});
    paint::TextIn(g, u"アイテムが無事に\n届きました", box, 0x373737, paint::kLeft, 4);
  }

  // Read once when the form is made. The base class is constructed first, so offerboard_ is
  // already set here.
  const int balance_ = offerboard_.GetBalance();
  ResourceManager resBilling_;
  int frame_ = 0;
};

// Searches the whole stack and not just its top, because a save screen or a message may lie above
// the form. The test is by class, so Wall and Award do not block each other.
template <typename Form>
bool PushOnce(Offerboard& offerboard) {
  FormManager& forms = FormManager::GetInstance();
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    if (dynamic_cast<Form*>(forms.GetForm(i))) return false;
  }
  return forms.Push(std::make_shared<Form>(offerboard));
}

}  // namespace

void OpenOfferwall(Offerboard& offerboard) {
  // While ad tracking is restricted the wall is not opened, and a dialog explains how to lift the
  // restriction.
  if (!VelmoPlugin::IsOfferboardRestriction()) {
    PushOnce<Wall>(offerboard);
    return;
  }
  FormManager::GetInstance().Push(SubForm::MakeDialog(
      u"Offerboardの機能をご利用する際には\n追跡型広告制限を解除し、アプリを再起動してください。\n"
      u"設定アプリ > プライバシー > 広告 > 追跡型広告制限"));
}

bool OpenOfferwallAward(Offerboard& offerboard) {
  return offerboard.GetBalance() > 0 && PushOnce<Award>(offerboard);
}

}  // namespace game
