/*
 * Shows an event as a picture with a text that unrolls beneath it. GetEventMessage cuts a stored
 * row into the set of pictures and the text, MakeEvent fills in the argument, and EventWindow
 * plays the result. Its Draw advances frame_, and Update reads that count to decide when a key may
 * close the window.
 */
#include <algorithm>
#include <array>
#include <string>

#include "framework/resources/resource_manager.h"
#include "framework/util/text/string_util.h"
#include "game/numbers/sounds.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "javalib/numbers.h"

namespace game {
namespace {

/// How low a cheering figure stands, two frames an entry.
constexpr std::array kBounce{10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0, 0, 0,
                             0,  0, 0, 1, 2, 3, 4, 4, 3, 2, 1, 0};

/// A picture, and under it a text that unrolls. It counts paints, so that nothing of it is missed.
class EventWindow : public SubScreen {
 public:
  EventWindow(int set, std::u16string text) : set_(set), text_(std::move(text)) {}

  void Update() override {
    if (loopCounter_ == 1 && set_ == EVENT_HAPPY) App().PlayJingle(RESSND_SE_YOROKOBI);
    // Jumps to the end of the unrolling. PressedOn accepts the same key, so the next line closes
    // the window in the same update.
    if (HeldSkipKey()) frame_ = std::max(frame_, kUnrollFrames);
    if (frame_ >= kUnrollFrames && PressedOn()) Close();
  }

  void Draw(Graphics& g) override {
    // A covered window neither paints nor counts, so the animation goes on where it stopped once
    // the window is on top again.
    if (!IsOnTop()) return;
    DrawEventWindow(g);
    DrawText(g);
    DrawPicture(g);
    frame_ = NextCount(frame_);
    if (frame_ >= kUnrollFrames) DrawPressMark(g, 196, 162);
    AddScreenClick();
  }

 private:
  static constexpr int kUnrollFrames = 17;

  void DrawText(Graphics& g) const {
    // The visible strip grows by 3 a frame: 3 at frame 0, 51 at frame 16, and the full 53 from
    // frame 17. The text itself is laid out in the full box throughout, so it doesn't shift while
    // it unrolls.
    const paint::Clip clip(g, {18, 115, 182, frame_ < kUnrollFrames ? 3 * frame_ + 3 : 53});
    paint::TextIn(g, text_, {18, 115, 182, 53}, 0x252336, paint::kCentre | paint::kMiddle, 4);
  }

  void DrawPicture(Graphics& g) const {
    const paint::Clip clip(g, {18, 33, 182, 82});
    ResourceManager& pictures = App().GetEventPictures(set_);
    paint::Frame(g, pictures, kScene, 19, 36);
    if (set_ != EVENT_HAPPY) return;
    for (int figure = 0; figure < 3; ++figure) {
      // Each figure starts 5 frames after the one before it. At frame 20 the first is at entry 10
      // and the third at entry 5, which puts it 5 lower. The clamp holds a figure at the first
      // entry until its turn, and at the last one when it is done.
      const int step = std::clamp((frame_ - 5 * figure) / 2, 0, int{kBounce.size()} - 1);
      paint::Frame(g, pictures, anim::event_set0::CHEERING, 63 + 46 * figure,
                   114 + kBounce[static_cast<size_t>(step)], figure);
    }
  }

  static constexpr int kScene = 0;  // the backdrop of every set

  const int set_;
  const std::u16string text_;
  int frame_ = 0;
};

}  // namespace

// The second line of a row is the kind and the third the text; the first is not used here. Missing
// lines leave the defaults of EventMessage. eventID must be an index into eventMsgs_.
EventMessage GetEventMessage(int eventID) {
  const auto lines = StringUtil::Split(AppData::GetInstance().eventMsgs_[eventID], u"\n", true);
  EventMessage message;
  if (lines.size() > 1) message.kind = JInteger::ParseInt(lines[1]);
  if (lines.size() > 2) message.text = lines[2];
  return message;
}

// Hands the text on as stored, since the overload below does the replacing.
SubFormPtr SubForm::MakeEvent(int eventID, std::u16string_view rep) {
  const EventMessage message = GetEventMessage(eventID);
  return MakeEvent(message.kind, message.text, rep);
}

SubFormPtr SubForm::MakeEvent(int type, std::u16string_view event, std::u16string_view arg) {
  return Make<EventWindow>(TYPE_EVENT, type, AppData::GetInstance().Replace(event, arg));
}

}  // namespace game
