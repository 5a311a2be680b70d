/*
 * Tests how LibraryFormBase packs a kind of value and a number into one int, and how a touch hands
 * them to the form. The type lies in the upper 16 bits and the number in the lower ones.
 * SettingForm adds one touch area whenever it is drawn and writes down each call of SetTouchValue,
 * so the tests can compare both the values and their order.
 */
#include "framework/forms/library/library_form_base.h"

#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

/// Shows one area, and notes what is set on it.
class SettingForm : public LibraryFormBase {
 public:
  SettingForm(int id, int value, TouchOption::Ptr option = nullptr)
      : LibraryFormBase(7), id_(id), value_(value), option_(std::move(option)) {}

  using LibraryFormBase::IsPushSoftLabel;
  using LibraryFormBase::Join;
  using LibraryFormBase::Tv;
  // Pairs of type and number, in the order in which they were set.
  std::vector<std::pair<int, int>> set;

  void Draw(Graphics& g) override {
    // The area is placed relative to the origin of the graphics, so taking the origin off keeps
    // its left edge at 20. It then covers 20 to 60 across, where the taps at 30, 40 land.
    const int x = g.GetOriginX();
    AddTouch(g, id_, 20 - x, 30, 40, 20, value_, option_);
  }
  // The type arrives in its shifted form, so 0x20000 is noted as 2.
  void SetTouchValue(int type, int value) override { set.emplace_back(type >> 16, value); }

 private:
  const int id_, value_;
  const TouchOption::Ptr option_;
};

class LibraryFormBaseTest : public ScreenTest {
 protected:
  using Values = std::vector<std::pair<int, int>>;
};

// Join takes a type either as a small number or already shifted: 2 and VALUE_SELECT, which is
// 0x20000, both give 0x20003 with the number 3.
TEST_F(LibraryFormBaseTest, PacksATypeAndANumber) {
  EXPECT_EQ(SettingForm::Tv(LibraryFormBase::VALUE_SELECT, 3), 0x20003);
  EXPECT_EQ(SettingForm::Join(2, 3), 0x20003);
  EXPECT_EQ(SettingForm::Join(LibraryFormBase::VALUE_SELECT, 3), 0x20003);
}

TEST_F(LibraryFormBaseTest, TouchesSetTheValuesOfTheirAreas) {
  const auto option = std::make_shared<TouchOption>();
  // Further values that the same touch sets, noted later as {1, 16} and {5, 2}.
  option->ExtendValues({LibraryFormBase::VALUE_KEY | 16, LibraryFormBase::VALUE_BOOL | 2});
  struct Case {
    int id, value;
    TouchOption::Ptr option;
    Values set;
  };
  // The area's own value comes first and those of the option follow. The value 9 has nothing in
  // its upper half, so it sets nothing itself, but the option still counts. An area of ID_SWITCH
  // sets nothing through this path.
  const Case cases[] = {
      {LibraryFormBase::ID_ARROW, 0x20004, nullptr, {{2, 4}}},
      {LibraryFormBase::ID_ARROW, 0x20004, option, {{2, 4}, {1, 16}, {5, 2}}},
      {LibraryFormBase::ID_ARROW, 9, option, {{1, 16}, {5, 2}}},         // a number without a type
      {LibraryFormBase::ID_DLGCMD, 0x20001, nullptr, {{2, 1}, {2, 1}}},  // entered, then lifted
      {LibraryFormBase::ID_SWITCH, 0x50001, nullptr, {}},
  };
  for (const Case& c : cases) {
    const auto form = Open(std::make_shared<SettingForm>(c.id, c.value, c.option));
    Tap(30, 40);
    EXPECT_EQ(form->set, c.set) << "id " << c.id << ", value " << c.value;
    // The form must be gone before the next case, which puts its area in the same place.
    form->Pop();
    Frame();
  }
}

// Both areas cover the same place and differ only in their number, 4 below and 5 above, so the
// noted value tells which form was touched.
TEST_F(LibraryFormBaseTest, AScreenUnderAnotherOneTakesNoTouches) {
  const auto below = Open(std::make_shared<SettingForm>(LibraryFormBase::ID_ARROW, 0x20004));
  const auto above = Open(std::make_shared<SettingForm>(LibraryFormBase::ID_ARROW, 0x20005));
  EXPECT_EQ(Surface().GetComponentLength(), 1);
  Tap(30, 40);
  EXPECT_EQ(above->set, (Values{{2, 5}}));
  EXPECT_TRUE(below->set.empty());
}

}  // namespace
}  // namespace velmo::loom
