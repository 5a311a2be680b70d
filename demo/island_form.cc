/*
 * Runs the island's screen. Each update passes the held keys to the island, moves the scene and
 * the island on by one step, and turns a find into a sound and, for a new kind, a text. Drawing
 * starts with the scene, because the balloon and the touches are placed by the corner that the
 * scene works out while it draws. The balloon and the pause between chats share one counter, which
 * Say sets and Update lowers.
 */
#include "demo/island_form.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "demo/album_form.h"
#include "demo/menu_form.h"
#include "framework/graphics/graphics.h"
#include "framework/input/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/input/surface/touch_event.h"
#include "framework/io/storage.h"
#include "framework/resources/seb.h"
#include "framework/resources/sound_player.h"
#include "javalib/jsystem.h"

namespace demo {

using velmo::loom::Canvas;
using velmo::loom::Graphics;
using velmo::loom::JSystem;
using velmo::loom::SoundPlayer;
using velmo::loom::Storage;
using velmo::loom::SurfaceBase;
using velmo::loom::SurfaceManagerBase;
using velmo::loom::TouchEvent;
using velmo::loom::TouchOption;

namespace {

// At 60 steps a second a text stays for 4 seconds, and the next chat follows after about 10
// seconds of silence.
constexpr int kSpeak = 240, kSilence = 600;  // steps
constexpr int kShadow = static_cast<int>(0xFF2A74B8);

constexpr std::array<std::u16string_view, 5> kChats = {
    u"ぼくの島へ ようこそ！",        u"行きたい 所を さわってね", u"海が いろいろ はこんでくるよ",
    u"見つけるたびに 花が さくんだ", u"ずかんも 見てみてね",
};

}  // namespace

IslandForm::IslandForm() : FormBase(1), island_(JSystem::CurrentTimeMillis()) {
  SetFrameRate(60, -1, true);
}

bool IslandForm::Init() {
  SetSoftLabel(u"ずかん", u"メニュー");
  pictures_.Load(*Storage::Read(Storage::MEDIA_RESOURCE, false, u"demo.dat"));
  sounds_.Load(u"demo_sound");
  // The menu silences music by this type, so the tune needs it to be covered by that switch. Type
  // and loop are set before the tune starts.
  sounds_.sound[TUNE]->SetSoundType(SoundPlayer::TYPE_BGM);
  sounds_.sound[TUNE]->SetLoop(SoundPlayer::LOOP_INFINITY);
  Play(TUNE);
  Chat();
  return true;
}

void IslandForm::StartOver() {
  island_ = Island(JSystem::CurrentTimeMillis());
  // Goes back to the first text before Chat reads the index, so that a new island begins with the
  // greeting.
  chats_ = 0;
  Chat();
}

bool IslandForm::Update() {
  // The keys come before the island's update, so they count in the same step.
  Steer();
  scene_.Update();
  // The counter goes on falling below 0 while nothing is said; Chat sets it back to kSpeak through
  // Say.
  if (--speaks_ < -kSilence) Chat();
  if (const auto kind = island_.Update()) Celebrate(*kind);

  Canvas& canvas = Canvas::GetInstance();
  if (canvas.CheckKeyPulse(Canvas::KEY_SELECT)) Chat();
  // With both soft keys pressed the album wins, so at most one form is pushed in a step.
  if (canvas.CheckKeyPulse(Canvas::KEY_SOFT1)) {
    Play(TAP);
    Push(std::make_shared<AlbumForm>(island_, pictures_));
  } else if (canvas.CheckKeyPulse(Canvas::KEY_SOFT2)) {
    Play(TAP);
    // The menu calls back into this form, which therefore has to outlive it.
    Push(std::make_shared<MenuForm>([this] { StartOver(); }));
  }
  return true;
}

void IslandForm::Steer() {
  Canvas& canvas = Canvas::GetInstance();
  // Opposite keys cancel out: right and left together give 1 - 1 = 0.
  const auto held = [&](int key) { return canvas.CheckKeyState(key) ? 1 : 0; };
  island_.Steer(held(Canvas::KEY_RIGHT) - held(Canvas::KEY_LEFT),
                held(Canvas::KEY_DOWN) - held(Canvas::KEY_UP));
}

void IslandForm::Celebrate(Island::Kind kind) {
  // Relies on the island having counted this find already: a count of 1 then means the first of
  // its kind.
  const bool is_new = island_.Count(kind) == 1;
  Play(is_new ? FOUND_NEW : FOUND);
  // Completeness matters only with a new kind, so later finds don't announce it again. The text
  // replaces a chat that is still showing.
  if (is_new) Say(island_.IsComplete() ? u"ぜんぶ そろった！" : u"はじめて 見つけた！");
}

void IslandForm::Say(std::u16string_view text) {
  balloon_.SetText(std::u16string(text));
  speaks_ = kSpeak;
}

void IslandForm::Chat() {
  Say(kChats[static_cast<size_t>(chats_)]);
  // The index wraps within the list: after 4 comes (4 + 1) % 5 = 0.
  chats_ = (chats_ + 1) % static_cast<int>(kChats.size());
}

void IslandForm::Play(Sounds sound) {
  SoundPlayer::GetInstance().Play(*sounds_.sound[sound]);
}

void IslandForm::OnTouch(const TouchEvent& e) {
  const Island::Point at = scene_.ToIsland(e.x, e.y), crab = island_.GetCrab().at;
  // For a crab at (118, 96) this takes x between 102 and 134 and y between 56 and 100, edges
  // excluded.
  const bool is_on_crab = std::abs(at.x - crab.x) < 16 && at.y > crab.y - 40 && at.y < crab.y + 4;
  if (e.type == TouchEvent::TYPE_CLICK && is_on_crab) Chat();
  // A touch on the crab sets no target, so making it talk doesn't send it walking.
  if ((e.IsPositive() || e.type == TouchEvent::TYPE_ON) && !is_on_crab) island_.WalkTo(at);
}

void IslandForm::Draw(Graphics& g) {
  SurfaceBase& surface = *SurfaceManagerBase::CurrentSurface();
  const int width = surface.GetGameWidth(), height = surface.GetGameHeight();
  scene_.Draw(g, island_, width, height);
  DrawProgress(g, width);
  if (speaks_ > 0) DrawBalloon(g, static_cast<float>(width));
  // Registered with every drawing, so the area follows the current size of the surface.
  surface.AddTouchComponent(
      1, 0, 0, width, height, 0,
      TouchOption::Create(TouchOption::FLAG_MIN_PRIORITY)->OnTouchEvent([this](TouchEvent& e) {
        OnTouch(e);
      }));
}

/// Above the crab, as far as the edges of the screen let it.
void IslandForm::DrawBalloon(Graphics& g, float width) {
  constexpr float kHeight = 42, kFrame = 8;
  // The width has to be measured in the balloon's own font.
  g.PushFont(balloon_.FontSize);
  const float half = g.StringWidthF(balloon_.GetText()) / 2 + kFrame;
  g.PopFont();
  const Island::Point crab = scene_.ToScreen(island_.GetCrab().at);
  // The inner max keeps the bounds in order, which clamp requires. On a width of 240 with half =
  // 130, the upper bound would be 110; it becomes 130, and so does x.
  const float x = std::clamp(crab.x, half, std::max(half, width - half));
  balloon_.Draw(g, x, crab.y - kHeight);
}

/// The finds in a row; those still missing are shadows.
void IslandForm::DrawProgress(Graphics& g, int width) {
  constexpr int kStep = 20;
  // Eight kinds have seven gaps, 140 pixels in all: on a width of 240 they stand from 50 to 190.
  const int left = (width - kStep * (Island::KIND_COUNT - 1)) / 2;
  for (int kind = 0; kind < Island::KIND_COUNT; ++kind) {
    const bool missing = island_.Count(static_cast<Island::Kind>(kind)) == 0;
    // Pushed and popped under the same condition, so the shadow doesn't reach the next find.
    if (missing) g.PushBlendMode(Graphics::BLEND_COLOR, kShadow);
    pictures_.DrawSeb(g, static_cast<float>(left + kind * kStep), 14, FINDS, kind);
    if (missing) g.PopBlendMode();
  }
}

}  // namespace demo
