/*
 * Shows a conversation window in which a speaker's words are typed out over one or more pages.
 * MakeTalkForm settles who speaks and fills in the text, and TalkWindow cuts it into pages at the
 * tabs. The layout holds one page at a time: Init loads the first, and Update types it out and
 * loads the next. Draw looks the speaker up afresh at each paint, from the type and an index whose
 * meaning depends on that type.
 */
#include "game/data/talk.h"

#include <string>
#include <vector>

#include "framework/graphics/text/text_layout.h"
#include "framework/util/text/string_util.h"
#include "game/data/character.h"
#include "game/data/client.h"
#include "game/data/enemy.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kInk = 0x070707;
constexpr int kSpeakerX = 182, kSpeakerY = 182;

/// Somebody speaks, page by page, and the words appear as if typed.
class TalkWindow : public SubScreen {
 public:
  TalkWindow(std::u16string_view text, int talkType, int speaker, std::u16string_view name)
      : pages_(StringUtil::Split(text, u"\t", true)),
        talkType_(talkType),
        speaker_(speaker),
        monsterName_(name),
        layout_(CreateTextLayout(172, 60, kInk, 4)) {
    // Init and Update read pages_[page_] without a test, so there must be at least one page, even
    // for an empty text.
    if (pages_.empty()) pages_.emplace_back();
  }

  void Init() override { layout_.SetText(pages_[page_]); }

  // A press during the typing shows the rest of the page; the next press turns the page, or closes
  // the window after the last one. A page thus can't be skipped before its whole text has been set
  // out.
  void Update() override {
    layout_.Frame();
    if (!PressedOn()) return;
    if (!layout_.IsEnd()) {
      layout_.Flush();
    } else if (page_ + 1 < pages_.size()) {
      layout_.SetText(pages_[++page_]);
    } else {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    App().DrawWindow(g, 204, 132, 0, u"会話ウィンドウ", false);
    MoveOrigin(g, LayoutCorner());
    App().DrawBoxOrignal(g, 26, 81, 213, 158);
    paint::Common(g, anim::com::TALK_TAIL, 166, 154);
    layout_.Draw(g, 36, 90);
    if (layout_.IsEnd()) DrawPressMark(g, 201, 151);
    // DrawSpeaker paints the figure and returns the name to be written under it, so this one line
    // does both.
    paint::Text(g, DrawSpeaker(g), 104, 166, kInk, paint::kCentre);
    AddScreenClick();
  }

 private:
  /// These answer the speaker's name. One who does not exist has neither picture nor name.
  std::u16string_view DrawSpeaker(Graphics& g) const {
    // speaker_ is a row of clientList_, enemyList_ or charList_, or a place among the island's
    // monsters, depending on the type. The operator, Tobiran, the hero and the medal shopkeeper
    // don't use it. Types without a case are looked up as characters.
    switch (talkType_) {
      case Talk::TYPE_OPERATOR:
        paint::Game(g, anim::game::OPERATOR, kSpeakerX, kSpeakerY + 2, loopCounter_);
        return Talk::operatorName;
      case Talk::TYPE_TOBIRAN:
        paint::Tobiran(g, anim::tobiran::BOY, kSpeakerX, kSpeakerY);
        return Talk::tobiranName;
      case Talk::TYPE_HERO:
        return DrawPerson(g, &GetPlayer().GetCharacter());
      case Talk::TYPE_CLIENT:
        return DrawClient(g, speaker_);
      case Talk::TYPE_ZEMBO:
        return DrawClient(g, row::clients::MEDAL_SHOPKEEPER);
      case Talk::TYPE_ENEMY:
        return DrawMonster(g, App().enemyList_.Find(speaker_), monsterName_);
      case Talk::TYPE_RESIDENT_ENEMY:
        return DrawMonster(g, FindIslandMonster(), {});
      default:
        return DrawPerson(g, App().charList_.Find(speaker_));
    }
  }

  std::u16string_view DrawPerson(Graphics& g, Character* person) const {
    if (!person) return {};
    // The remainder keeps the animation looping: with 4 frames, count 10 shows frame 2.
    const int frame = loopCounter_ % CountFrames(*App().resBody_, anim::body::STAND);
    person->Draw(g, kSpeakerX, kSpeakerY, anim::body::STAND, frame);
    return person->name_;
  }

  static std::u16string_view DrawClient(Graphics& g, int index) {
    Client* client = App().clientList_.Find(index);
    if (!client) return {};
    client->Draw(g, kSpeakerX, kSpeakerY);
    return client->name_;
  }

  std::u16string_view DrawMonster(Graphics& g, Enemy* monster, std::u16string_view name) const {
    if (!monster) return {};
    const int frame = loopCounter_ % CountFrames(*App().resEnemy_, anim::enemy::WALK_DOWN);
    monster->Draw(g, kSpeakerX, kSpeakerY, 0, anim::enemy::WALK_DOWN, frame);
    // A name given by the caller goes before the monster's own. Both belong to objects that
    // outlive the call, so a view of them can be returned.
    return name.empty() ? monster->name_ : name;
  }

  // A negative index turns into a huge number in the cast and fails the test like any other that
  // is too large, so -1 gives null. The list is read at each paint, so an index that no longer
  // fits leaves the window without a speaker.
  Enemy* FindIslandMonster() const {
    const auto& monsters = App().humans_[Human::TYPE_ENEMY];
    const auto index = static_cast<size_t>(speaker_);
    return index < monsters.size() ? monsters[index]->enemyModel_.get() : nullptr;
  }

  std::vector<std::u16string> pages_;
  size_t page_ = 0;
  const int talkType_, speaker_;
  const std::u16string monsterName_;
  TextLayout layout_;
};

}  // namespace

// The speaker stored with the talk is used only when the caller left the type at TALK_DEFAULT and
// the row names one. Otherwise the caller's type and index stand. msgID must be an index into
// talkList_.
SubFormPtr SubForm::MakeTalkForm(int msgID, int charType, int talkChar, std::u16string_view rep,
                                 std::u16string_view name) {
  const Talk& talk = AppData::GetInstance().talkList_[msgID];
  if (charType == Talk::TALK_DEFAULT && !talk.charIndex_.empty()) {
    charType = talk.GetTalkType();
    talkChar = talk.GetSpeakerIndex();
  }
  return MakeTalkForm(talk.txt_, rep, charType, talkChar, name);
}

// The replacement is done before TalkWindow splits the text, so the pages are cut from the
// finished words. The window keeps its own copies of them, and the local string may go when this
// returns. The speaker's index is also noted on the form, whatever the type.
SubFormPtr SubForm::MakeTalkForm(std::u16string_view txt, std::u16string_view rep, int talkType,
                                 int talkChar, std::u16string_view name) {
  const std::u16string text = AppData::GetInstance().Replace(txt, rep);
  SubFormPtr form = Make<TalkWindow>(TYPE_TALK, text, talkType, talkChar, name);
  form->humanCharaIndex_ = talkChar;
  return form;
}

}  // namespace game
