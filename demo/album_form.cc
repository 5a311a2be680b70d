/*
 * Shows one row for each kind of find in a window and scrolls through them by key or finger. Keys
 * and drags leave a speed behind, which Update adds to the scroll position, lets fade and keeps
 * within the list. Draw works out the height of the visible part, which the next Update needs for
 * its limit, and draws only the rows in sight. The counts are read from the island at each
 * drawing, and a kind not found yet appears as a shadow without its name.
 */
#include "demo/album_form.h"

#include <algorithm>
#include <array>

#include "demo/resources.h"
#include "framework/forms/window_style.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb.h"
#include "javalib/numbers.h"

namespace demo {

using velmo::loom::Canvas;
using velmo::loom::Graphics;
using velmo::loom::JInteger;
using velmo::loom::TouchEvent;
using velmo::loom::TouchOption;
using velmo::loom::WindowStyle;

namespace {

constexpr int kWidth = 196, kRow = 36, kBar = 4, kMaxHeight = 5 * kRow;
constexpr int kLine = static_cast<int>(0xFFDCC8A0), kThumb = static_cast<int>(0xFFB87838);
constexpr int kShadow = static_cast<int>(0xFFDCC8A0);

struct Text {
  std::u16string_view name, about;
};
// Indexed by Island::Kind, so the order must follow that enum. The colour tags belong in `about`
// alone, which goes through DrawString2, while `name` is drawn by DrawString.
constexpr std::array<Text, Island::KIND_COUNT> kTexts = {{
    {u"さくら貝", u"耳にあてると <co=2A74B8>波の音</co>が する"},
    {u"ヒトデ", u"夜は <co=C87818>空</co>に 帰るらしい"},
    {u"ヤシの実", u"中は <co=3A9A4A>ひんやり</co> あまい"},
    {u"カモメの羽", u"<co=2A74B8>風</co>より かるい"},
    {u"手紙のびん", u"字が <co=E04848>ぬれて</co> 読めない"},
    {u"しんじゅ貝", u"<co=8A4A98>七年</co> かけて 丸くなった"},
    {u"さびたカギ", u"どこの <co=B87838>とびら</co>の だろう？"},
    {u"小さな王かん", u"カニに <co=C87818>ぴったり</co>！"},
}};

}  // namespace

AlbumForm::AlbumForm(const Island& island, velmo::loom::ResourceManager& pictures)
    : LibraryFormBase(3), island_(island), pictures_(pictures) {
  SetFrameRate(60, -1, false);
}

bool AlbumForm::Init() {
  SetSoftLabel(u"", u"戻る");
  return LibraryFormBase::Init();
}

bool AlbumForm::Update() {
  LibraryFormBase::Update();
  if (IsPushSoftLabel(u"戻る", Canvas::KEY_SELECT)) Pop();
  ScrollByKeys();
  // A finger moves the list by itself, so the speed is applied only after it lets go. A speed of
  // 10 runs on for 10 + 9 + 8.1 and so on, just under 100 units in all.
  if (!held_) {
    scroll_ += speed_;
    speed_ *= 0.9f;
  }
  const int rest = Island::KIND_COUNT * kRow - height_;
  // With eight rows of 36 and 180 in sight the scroll ends at 108. A list that fits gives a
  // negative rest, and std::clamp must not get an upper bound below the lower one.
  scroll_ = std::clamp(scroll_, 0.0f, static_cast<float>(std::max(rest, 0)));
  return true;
}

void AlbumForm::ScrollByKeys() {
  const auto push = [this](int key, float way) {
    // Holding a key gives at least 2.5 its way and keeps a faster run that already goes there.
    // Against the run it turns at once: a speed of 4 with the up key becomes -2.5.
    if (canvas_->CheckKeyState(key)) speed_ = way * std::max(2.5f, speed_ * way);
    if (canvas_->CheckKeyPulse(key)) speed_ += way * 2;
  };
  push(Canvas::KEY_UP, -1);
  push(Canvas::KEY_DOWN, 1);
}

void AlbumForm::ScrollByFinger(const TouchEvent& e) {
  if (e.type == TouchEvent::TYPE_DOWN) {
    // Drags are measured from where the finger came down, so the position at that moment is kept
    // and each drag is taken from it, not from the last one.
    scrollAtTouch_ = scroll_;
    held_ = true;
    speed_ = 0;
  } else if (e.type == TouchEvent::TYPE_DRAG) {
    const float before = scroll_;
    scroll_ = scrollAtTouch_ - static_cast<float>(e.dy);
    // The way of the last drag is the speed with which the list runs on after the release.
    speed_ = scroll_ - before;
  } else if (e.type == TouchEvent::TYPE_UP || e.type == TouchEvent::TYPE_LOST ||
             e.type == TouchEvent::TYPE_CANCEL) {
    // A lost or cancelled touch must let go as well, or Update would hold the list still from then
    // on.
    held_ = false;
  }
}

void AlbumForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const auto screen = GetScreenSize();
  // A screen 280 high gives the full 180, one of 240 gives 140. This has to be set before the rows
  // and the scroll bar use it.
  height_ = std::min(static_cast<int>(screen.Height) - 100, kMaxHeight);
  const int left = (static_cast<int>(screen.Width) - kWidth) / 2;
  const int top = (static_cast<int>(screen.Height) - height_ - WindowStyle::TITLE_H) / 2;
  const int list = top + WindowStyle::TITLE_H;
  const auto x = static_cast<float>(left), y = static_cast<float>(list);
  WindowStyle::Darken(g, screen, 96);
  WindowStyle::DrawWindow(g, x, static_cast<float>(top), kWidth, height_ + WindowStyle::TITLE_H,
                          u"みつけたもの");
  // Cuts off the rows that are only partly in sight at the upper and lower edge.
  g.PushClip(x, y, kWidth, static_cast<float>(height_));
  for (int kind = 0; kind < Island::KIND_COUNT; ++kind) {
    const float row = static_cast<float>(kind * kRow) - scroll_;
    if (row > -kRow && row < static_cast<float>(height_)) DrawRow(g, kind, x, y + row);
  }
  g.PopClip();
  DrawScrollBar(g, x + kWidth - kBar, y);
  // The area covers just the visible list, below the title. Its callback holds `this` and feeds
  // ScrollByFinger.
  AddTouch(ID_SWITCH, left, list, kWidth, height_, 0,
           TouchOption::Create()->OnTouchEvent([this](TouchEvent& e) { ScrollByFinger(e); }));
}

void AlbumForm::DrawRow(Graphics& g, int kind, float x, float y) const {
  const int count = island_.Count(static_cast<Island::Kind>(kind));
  const Text& text = kTexts[static_cast<size_t>(kind)];
  // Fills the picture's shape with one colour, so that it hints at the find. The pop below must
  // depend on the same condition.
  if (count == 0) g.PushBlendMode(Graphics::BLEND_COLOR, kShadow);
  pictures_.DrawSeb(g, x + 18, y + 17, FINDS, kind);
  if (count == 0) g.PopBlendMode();
  g.PushFont(10);
  g.DrawString(count == 0 ? u"？？？" : text.name, x + 36, y + (count == 0 ? 12 : 6),
               Graphics::ANCHOR_LEFT, count == 0 ? kThumb : WindowStyle::TEXT_COLOR);
  if (count > 0) {
    g.DrawString(u"×" + JInteger::ToString(count), x + kWidth - 12, y + 6, Graphics::ANCHOR_RIGHT,
                 WindowStyle::TEXT_COLOR);
  }
  g.PopFont();
  g.PushFont(8);
  if (count > 0) {
    g.DrawString2(text.about, x + 36, y + 20, Graphics::ANCHOR_LEFT, WindowStyle::TEXT_COLOR);
  }
  g.PopFont();
  g.FillRect(x + 8, y + kRow - 1, kWidth - 20, 1, kLine);
}

void AlbumForm::DrawScrollBar(Graphics& g, float x, float y) const {
  const auto height = static_cast<float>(height_);
  const float all = Island::KIND_COUNT * kRow;
  // Nothing to scroll, so no bar.
  if (height >= all) return;
  g.FillRect(x, y, kBar, height, kLine);
  // The thumb is to the bar as the visible part is to the whole. With 180 of 288 it is 112.5 long,
  // and at the last scroll position of 108 it starts at 67.5 and so ends exactly at 180.
  g.FillRect(x, y + scroll_ * height / all, kBar, height * height / all, kThumb);
}

}  // namespace demo
