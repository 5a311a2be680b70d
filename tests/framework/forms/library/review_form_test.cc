/*
 * Follows ReviewForm through its ways out: a touch in the middle that leads to thanks, the back
 * key, and a fade during which input is ignored. Besides the form's own result, the tests look at
 * ReviewManager, which remembers beyond the life of a form that the matter is finished.
 */
#include "framework/forms/library/review_form.h"

#include "framework/forms/library/review_manager.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

class ReviewFormTest : public ScreenTest {
 protected:
  // The manager's state is static, so without this a finished review from one test would still be
  // finished in the next.
  ReviewFormTest() { ReviewManager::Reset(); }

  static std::shared_ptr<ReviewForm> Make() {
    return std::make_shared<ReviewForm>(240, 400, ReviewForm::ID_DLGCMD);
  }
};

// The same touch at 5, 5 means different things: before the review it misses and changes nothing,
// but once the thanks are shown it closes the form.
TEST_F(ReviewFormTest, ThanksAfterATouchAndLeavesWithTheNext) {
  const auto form = Open(Make());
  Tap(5, 5);
  EXPECT_EQ(form->Result(), ReviewForm::RESULT_NONE);
  Tap(120, 200);
  EXPECT_EQ(form->Result(), ReviewForm::RESULT_REVIEW);
  EXPECT_TRUE(ReviewManager::IsFinish());
  Look("review_thanks");
  Tap(5, 5);
  EXPECT_FALSE(IsOpen(*form));
}

TEST_F(ReviewFormTest, IsNotShownAgainAfterBack) {
  const auto form = Open(Make());
  Press(kBackKey);
  EXPECT_FALSE(IsOpen(*form));
  EXPECT_EQ(form->Result(), ReviewForm::RESULT_CANCEL);
  EXPECT_TRUE(ReviewManager::IsFinish());
}

TEST_F(ReviewFormTest, TakesNothingWhileTheScreenDarkens) {
  const auto form = Make();
  // The fade starts before the form opens, so the key and the tap below arrive while it is still
  // running.
  form->StartFade();
  Open(form);
  Press(kBackKey);
  Tap(120, 200);
  EXPECT_TRUE(IsOpen(*form));
  EXPECT_EQ(form->Result(), ReviewForm::RESULT_NONE);
  Frame(15);
  // After the fade the label for going back appears.
  EXPECT_EQ(Canvas::GetInstance().GetSoftLabelR(), u"戻る");
}

}  // namespace
}  // namespace velmo::loom
