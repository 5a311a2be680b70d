/*
 * Runs two stacked forms for ten frames, so that whatever is allocated once has been allocated,
 * then runs ten more and expects the allocation count to stand still.
 */
#include "tests/framework/forms/forms_fixture.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

using SteadyFrameTest = FormsTest;

class PlainForm : public FormBase {
 public:
  PlainForm() : FormBase(1) {}
};

TEST_F(SteadyFrameTest, ScreensThatStayAsTheyAreTakeNoMemory) {
  forms_.SetTargetFps(20);
  forms_.Push(std::make_shared<PlainForm>());
  forms_.Push(std::make_shared<PlainForm>());
  const auto frame = [this] {
    forms_.Execute();
    forms_.OnDraw();
  };
  for (int i = 0; i < 10; ++i) frame();
  const int before = CountAllocations();
  for (int i = 0; i < 10; ++i) frame();
  EXPECT_EQ(CountAllocations(), before);
}

}  // namespace
}  // namespace velmo::loom
