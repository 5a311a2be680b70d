#include <atomic>
#include <cstdlib>
#include <new>

#include "tests/framework/app/application_fixture.h"

namespace {

std::atomic<int> allocations = 0;

}  // namespace

void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}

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
  const host::GuiStep step({.kind = host::GuiEvent::Kind::kRepaint});
  const auto frame = [&] {
    component.UpdateStep();
    component.LateUpdateStep();
    component.PreRenderStep();
    component.GuiPass();
    component.ServeTasks();
  };
  for (int i = 0; i < 30; ++i) frame();
  const int before = allocations;
  for (int i = 0; i < 30; ++i) frame();
  EXPECT_EQ(allocations, before);
}

}  // namespace
}  // namespace velmo::loom
