/*
 * Runs frames of an application that does nothing and checks that, once warmed up, they allocate
 * nothing.
 */
#include "tests/framework/app/application_fixture.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

class IdleApplication : public IApplication {
 public:
  FormManagerBase* GetFormManager() override { return nullptr; }

 private:
  void OnUpdate() override {}
  void OnDraw() override {}
};

class SteadyFrameTest : public ApplicationTest {};

TEST_F(SteadyFrameTest, TheFrameItselfAllocatesNothing) {
  host::Device::Set(nullptr);  // the recording one writes down what it is asked
  app_ = nullptr;
  IdleApplication app;
  host::Component& component = app;
  component.CreationStep();
  component.StartStep();
  // Made once outside the frame, so that making it is not part of the count.
  const host::GuiStep step({.kind = host::GuiEvent::Kind::kRepaint});
  const auto frame = [&] {
    component.UpdateStep();
    component.LateUpdateStep();
    component.PreRenderStep();
    component.GuiPass();
    component.ServeTasks();
  };
  // The first thirty frames let buffers and other lasting storage grow. What is counted after them
  // would recur with every frame.
  for (int i = 0; i < 30; ++i) frame();
  const int before = CountAllocations();
  for (int i = 0; i < 30; ++i) frame();
  EXPECT_EQ(CountAllocations(), before);
}

}  // namespace
}  // namespace velmo::loom
