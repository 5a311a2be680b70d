/*
 * Runs the window that sets up a new game and hands the answers back through the caller's
 * `NewGameChoice`. `Init` lists the possible companions and sets the default names, `Update` moves
 * between the rows and changes what the current row holds, and `Draw` paints from the same fields
 * while registering the touches that change them. The answers stay in the window until `Start`
 * copies them into the choice and closes with 1, so leaving by the back key hands over neither
 * names nor a companion.
 */
#include <algorithm>
#include <memory>
#include <vector>

#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

using Candidates = std::vector<std::shared_ptr<Enemy>>;

/// The last game's front line, which a shorter one fills with its last member, then the starters.
Candidates ListCandidates(bool takeData) {
  const AppData& app = AppData::GetInstance();
  Candidates candidates;
  const std::vector<int> members = takeData ? AppData::GetNextGameMembers() : std::vector<int>();
  // Testing for members in the condition keeps `members.size() - 1` from wrapping round on an
  // empty list. With members {4, 9} the positions run 0, 1, 1 and so on, so entry 4 comes once and
  // entry 9 takes the remaining places.
  for (size_t i = 0; i < Player::FORCE_MAX && !members.empty(); ++i) {
    candidates.push_back(app.enemyList_[members[std::min(i, members.size() - 1)]].GetInitEnemy(1));
  }
  // These are not compared with the members above, so a starter that was in the front line is
  // listed again.
  for (const Enemy& species : app.enemyList_) {
    if (species.firstFriend_) candidates.push_back(species.GetInitEnemy(1));
  }
  return candidates;
}

/// The player names the island, and chooses and names the first companion.
class NewGameSetup : public SubScreen {
 public:
  explicit NewGameSetup(NewGameChoice& choice) : choice_(choice) { Bind(GameView::VALUE_1, row_); }

  void Init() override {
    // The flag goes back into the caller's struct, and has to be settled before the list is built
    // from it.
    choice_.takeData = choice_.takeData && AppData::HasNextGame();
    candidates_ = ListCandidates(choice_.takeData);
    // The second candidate starts out chosen if there is one; a shorter list starts at 0.
    select_ = CountCandidates() > 1 ? 1 : 0;
    ScrollUpdate(CountCandidates(), kVisible);
    islandName_ = Phrase(Player::defIslandName);
    friendName_ = Phrase(Player::firstFriendName_);
  }

  void Update() override {
    // The ends are joined: a step of -1 from row 0 gives `Wrap(-1, 4)`, which is 3, the start row.
    row_ = Wrap(row_ + UpDownStep(), kRows);
    const int step = SideStep();
    if (row_ == kFriend) select_ = Wrap(select_ + step, CountCandidates());
    // With two modes a step either way is a flip.
    if (row_ == kStart && choice_.takeData && step != 0) hard_ = !hard_;
    // Has to follow the change of `select_`, since the boxes and the cursor are placed relative to
    // `scrollValue_`.
    ScrollUpdate(CountCandidates(), kVisible);
    if (Selected()) {
      Choose();
    } else if (Back()) {
      Close();
    }
  }

  bool OnTouchValue(int type, int value) override {
    if (type != GameView::VALUE_HARD_SELECT) return false;
    // The two mode commands send no row of their own, so the cursor is moved here.
    row_ = kStart;
    hard_ = value != 0;
    return true;
  }

  void Draw(Graphics& g) override {
    // In English the same word names the game's settings.
    DrawTitledWindow(g, MyFormBase::En() ? u"New Game" : u"設定");
    DrawGuide(g);
    DrawInnerBox(g, {9, 41, 204, 109});
    DrawIslandName(g);
    DrawMeadow(g, 22, 66);
    DrawCandidates(g);
    DrawFriendName(g);
    DrawStartCommands(g);
  }

 private:
  // `kRows` is their number, which `Update` wraps by. Up and down follow this order.
  enum Row : int { kIslandName, kFriend, kFriendName, kStart, kRows };
  static constexpr int kVisible = 3, kPitch = 57;

  int CountCandidates() const { return static_cast<int>(candidates_.size()); }
  const std::shared_ptr<Enemy>& Candidate(int index) const {
    return candidates_.at(static_cast<size_t>(index));
  }
  static TouchCommand ToRow(Row row) { return Drug(GameView::VALUE_1 | int{row}); }

  // The companion's row has no branch here: it is changed by side steps or touches alone.
  void Choose() {
    if (row_ == kIslandName) Rename(u"島の名前", islandName_, 12);
    if (row_ == kFriendName) Rename(u"仲間の名前", friendName_, 10);
    if (row_ == kStart) Start();
  }

  // The callback writes into the member that was passed in, so the window must still exist
  // whenever it is called.
  void Rename(std::u16string_view label, std::u16string& name, int maxLength) {
    EnterText(label, name, maxLength, [&name](const std::u16string& typed) { name = typed; });
  }

  void Start() {
    choice_.islandName = islandName_;
    // The pointer is shared with `candidates_`, so the name set next belongs to the listed object
    // too.
    choice_.firstFriend = Candidate(select_);
    choice_.firstFriend->name_ = friendName_;
    choice_.hard = hard_ && choice_.takeData;
    Close(1);
  }

  std::u16string_view GetGuideText() const {
    if (row_ == kFriend) return Candidate(select_)->Species().explain_;
    return row_ == kStart ? u"タッチで冒険スタート!" : u"タッチで名前の変更";
  }

  void DrawGuide(Graphics& g) const {
    // The strip ends at y 40 while the figures are placed at 43 and 51, so what falls outside has
    // to be cut off.
    const paint::Clip clip(g, {9, 20, 204, 20});
    App().charList_[row::characters::PLAYER].Draw(g, 17, 43, anim::body::WALK_RIGHT, 0);
    paint::Game(g, anim::game::OPERATOR, 204, 51);
    paint::TextFit(g, GetGuideText(), 111, 25, 168, paint::kGray, paint::kCentre);
  }

  /// Unlike a command's label, the widest names have to shrink.
  void DrawIslandName(Graphics& g) const {
    constexpr int kRoom = 92;
    const int width = static_cast<int>(g.TextWidth(islandName_, kRoom));
    paint::TextFit(g, u"島の名前", 33, 49, 64, paint::kBlue);
    // The area follows the measured name: a width of 40 gives 52, from 101 to 153, with the text
    // starting 4 pixels in.
    FillCommandArea(g, row_ == kIslandName, {101, 48, width + 12, 14}, ToRow(kIslandName));
    paint::TextFit(g, islandName_, 105, 49, kRoom, paint::kBlack);
  }

  void DrawCandidates(Graphics& g) {
    const int end = std::min(scrollValue_ + kVisible, CountCandidates());
    // Boxes and cursor come in a pass of their own, so that they lie beneath the companions.
    for (int index = scrollValue_; index < end; ++index) DrawBox(g, index);
    if (row_ == kFriend) DrawCursor(g, kPitch * (select_ - scrollValue_));
    for (int index = scrollValue_; index < end; ++index) DrawCandidate(g, index);
    // A touch alone could not reach those that are out of sight.
    if (CountCandidates() > kVisible && row_ == kFriend) Form().AddTouchLRPress(g, 19, 83, 193);
  }

  void DrawBox(Graphics& g, int index) const {
    const Rect box(27 + kPitch * (index - scrollValue_), 70, 55, 54);
    // One touch carries both the candidate and its row, so the cursor comes along.
    AddTouch(g, box, GameView::ID_DLGSEL, GameView::VALUE_SELECT | index,
             TouchOption::Create()->ExtendValues(GameView::VALUE_1 | int{kFriend}));
    const paint::Opacity opacity(g, index == select_ ? 255 : paint::Opacity::kHalf);
    DrawExBox(g, box);
  }

  void DrawCursor(Graphics& g, int shift) const {
    paint::Fill(g, {29 + shift, 72, 51, 50}, paint::kChosen);
    if (CountCandidates() > kVisible) return;
    paint::Common(g, anim::com::HAND_LEFT, 85 + shift, 98);
    paint::Common(g, anim::com::ARROW, 21 + shift, 109, paint::kLeftArrow);
    paint::Common(g, anim::com::ARROW, 93 + shift, 109, paint::kRightArrow);
  }

  void DrawCandidate(Graphics& g, int index) const {
    const int x = 53 + kPitch * (index - scrollValue_);
    const bool lively = index == select_ && row_ == kFriend;
    const int frame =
        lively ? loopCounter_ % CountFrames(*App().resEnemy_, anim::enemy::WALK_RIGHT) : 0;
    Candidate(index)->Draw(g, x, 115, 0, anim::enemy::WALK_RIGHT, frame);
    if (lively) AppData::DrawBalloon(g, AppData::BALLOON_SAISYONO_NAKAMA, x, 95);
  }

  void DrawFriendName(Graphics& g) {
    {
      // The braces end the translucency before the texts are drawn.
      const paint::Opacity half(g, paint::Opacity::kHalf);
      paint::Fill(g, {22, 126, 180, 20}, paint::kWhite);
    }
    paint::TextFit(g, u"最初の仲間", 27, 129, 80, paint::kBlue);
    DrawCommand(g, friendName_, 147, 129, row_ == kFriendName, ToRow(kFriendName));
  }

  void DrawStartCommands(Graphics& g) {
    const bool active = row_ == kStart;
    if (!choice_.takeData) return DrawCommand(g, u"冒険スタート", 111, 155, active, ToRow(kStart));
    DrawCommand(g, u"冒険スタート", 61, 155, active && !hard_,
                Drug_sel(GameView::VALUE_HARD_SELECT, true));
    DrawCommand(g, u"ハードモード", 161, 155, active && hard_,
                Drug_sel(GameView::VALUE_HARD_SELECT | 1, true));
  }

  NewGameChoice& choice_;
  Candidates candidates_;
  std::u16string islandName_, friendName_;
  int row_ = kIslandName;
  bool hard_ = false;
};

}  // namespace

SubFormPtr CreateNewGame(NewGameChoice& choice) {
  return SubForm::Make<NewGameSetup>(SubForm::TYPE_NEWGAME, choice);
}

}  // namespace game
