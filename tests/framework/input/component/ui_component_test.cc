/*
 * Checks the life of a component inside forms and other components: drawing, updating, key input,
 * removal and its offscreen layer. A Box writes a word into its steps for each update, disposal
 * and layer rendering, and the tests take those words to see what a call set off. The fixture
 * pushes one form onto a form manager, and the tests draw it by hand onto a screen of 6 by 2
 * pixels. The canvas is shared by the whole program, so key state is read from that one instance.
 */
#include "framework/input/component/ui_component.h"

#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/kinput.h"
#include "host/input/input.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

class TestForms : public FormManagerBase {
 public:
  TestForms() = default;
};

/// A box in its fore colour that remembers what it did.
class Box : public UIComponent {
 public:
  explicit Box(int color = Graphics::RED) : UIComponent(u"box") { ForeColor = color; }

  std::string steps;
  bool enabledWhileDrawn = false;
  int layerPictures = 0;
  // Whether, during the last update, the box had a keypad of its own and the canvas used it as the
  // current one.
  bool hasKeys = false;

 protected:
  void OnDraw(Graphics& g, float x, float y, float width, float height) override {
    // Noted here because the drawing can switch Enable off for its own duration. Looking at it
    // afterwards would show the value from before.
    enabledWhileDrawn = Enable;
    // With a layer, the picture comes from the two render methods below. Without one, the box
    // fills its whole area, so the screen shows which way was taken.
    if (GetOffscreen().GetImage()) {
      g.DrawImage(GetOffscreen().GetImage(), x, y, 0, 0, static_cast<int>(width),
                  static_cast<int>(height));
    } else {
      g.FillRect(x, y, width, height, ForeColor);
    }
  }
  void OnUpdate() override {
    steps += "update ";
    hasKeys = GetKeypad() && GetKeypad() == Canvas::GetInstance().CurrentKeypad();
  }
  void OnDispose() override { steps += "dispose "; }
  void OnStaticRender(Graphics& g, Offscreen&) override {
    steps += "static ";
    // The static part paints pixel 0 and the dynamic part pixel 1, so a picture with "gr" proves
    // that both were rendered and neither wiped out the other.
    g.FillRect(0, 0, 1, 1, Graphics::LIME);
  }
  void OnDynamicRender(Graphics& g, Offscreen&) override {
    steps += "dynamic ";
    g.FillRect(1, 0, 1, 1, ForeColor);
  }
};

class UIComponentTest : public PictureTest {
 protected:
  static void SetUpTestSuite() {
    PictureTest::SetUpTestSuite();
    Canvas::GetInstance();
  }
  void SetUp() override {
    Resize(6, 2);
    forms_.Push(form_);
  }

  std::shared_ptr<Box> MakeBox(float x, float width, int color = Graphics::RED) {
    auto box = std::make_shared<Box>(color);
    box->SetPosition(x, 0, width, 1);
    box->Enable = true;
    return box;
  }
  void DrawForm() {
    Clear();
    form_->DrawComponents(*screen_);
    host::Renderer::Get().Flush();
  }
  // Hands over the steps and empties them, so each check sees just what happened since the one
  // before.
  static std::string Take(Box& box) { return std::exchange(box.steps, {}); }

  TestForms forms_;
  const std::shared_ptr<FormBase> form_ = std::make_shared<FormBase>(1);
};

TEST_F(UIComponentTest, ParentsAreDrawnBelowTheirChildren) {
  const auto parent = MakeBox(0, 4);
  const auto child = MakeBox(1, 2, Graphics::LIME);
  const auto faded = MakeBox(5, 1, Graphics::WHITE);
  // White at alpha 128 over the black screen gives 255 * 128 / 255 = 128 in each colour channel.
  faded->Alpha = 128;
  parent->AddComponent(child);
  form_->AddComponent(parent);
  form_->AddComponent(faded);
  DrawForm();
  EXPECT_EQ(ReadScreen().At(5, 0), (host::Rgba{128, 128, 128, 255}));
  faded->SetVisible(false);
  DrawForm();
  // The parent covers pixels 0 to 3 and the child 1 and 2. The green child shows inside the red
  // parent, so the parent was drawn first.
  ExpectPicture("rggr..\n......\n");
  // The child keeps its own alpha, yet vanishes too: a parent's alpha also applies to what it
  // contains.
  parent->Alpha = 0;
  DrawForm();
  ExpectPicture("......\n......\n");
}

TEST_F(UIComponentTest, OnlyTheTopScreenAndEnabledParentsLetTouchesIn) {
  const auto parent = MakeBox(0, 4), child = MakeBox(1, 2);
  parent->AddComponent(child);
  form_->AddComponent(parent);
  const auto expect = [&](bool enabled) {
    DrawForm();
    EXPECT_EQ(parent->enabledWhileDrawn, enabled);
    EXPECT_EQ(child->enabledWhileDrawn, enabled);
    EXPECT_TRUE(child->Enable) << "as it was before the drawing";
  };
  expect(true);
  parent->Enable = false;
  expect(false);
  parent->Enable = true;
  // The form of the boxes is now below another one. Its components are still drawn, but as
  // disabled ones.
  forms_.Push(std::make_shared<FormBase>(2));
  expect(false);
}

TEST_F(UIComponentTest, UpdatesOnceItWasDrawnAndHasTheKeysWhenModal) {
  const auto box = MakeBox(0, 1);
  box->KeyInputMode = UIComponent::KeyInputModes::Modal;
  form_->AddComponent(box);
  // Nothing has been drawn yet, so this update passes the box by. The first drawing makes up for
  // it.
  form_->UpdateComponents();
  EXPECT_EQ(Take(*box), "");
  DrawForm();
  EXPECT_EQ(Take(*box), "update ") << "with its first drawing";
  form_->UpdateComponents();
  EXPECT_EQ(Take(*box), "update ");
  EXPECT_TRUE(box->hasKeys);
  // The canvas has the box's keypad as the current one only around OnUpdate. Once the update is
  // over, another is current again.
  EXPECT_NE(Canvas::GetInstance().CurrentKeypad(), box->GetKeypad());
  box->Enable = false;
  form_->UpdateComponents();
  EXPECT_EQ(Take(*box), "");
  // With true, the update reaches even a disabled box, which the form's own update just skipped.
  box->Update(true);
  EXPECT_EQ(Take(*box), "update ");
}

TEST_F(UIComponentTest, AKeyThatIsLetGoWhileItIsModalIsHeldNoLonger) {
  Canvas& canvas = Canvas::GetInstance();
  // Runs one input frame up to the latch, so that the canvas state read afterwards includes the
  // reported key.
  const auto report = [&canvas](bool down) {
    host::Input::ReportKey(host::Key::kUp, down);
    host::Input::BeginFrame(0.05f);
    KInput::Update();
    canvas.DecideKeyState();
  };
  report(true);
  // Up comes from the host's keyboard and Select straight from the canvas. Both ways must be able
  // to let go of a key while a modal box is there.
  canvas.KeyDown(Keys::Select, true);
  canvas.DecideKeyState();
  ASSERT_EQ(canvas.GetKeyState(), MaskOf(Keys::Up) | MaskOf(Keys::Select));

  const auto box = MakeBox(0, 1);
  box->KeyInputMode = UIComponent::KeyInputModes::Modal;
  form_->AddComponent(box);
  canvas.KeyUp(Keys::Select);
  report(false);
  // Had the releases reached just the box's own keypad, the canvas would go on holding both keys.
  EXPECT_EQ(canvas.GetKeyState(), 0);
}

TEST_F(UIComponentTest, LeavesAllContainersWhenTheLastOneRemovesIt) {
  const auto parent = MakeBox(0, 4), box = MakeBox(1, 2);
  form_->AddComponent(parent);
  parent->AddComponent(box);
  // The box is now in two containers, the parent and the form. The first removal must not dispose
  // it, since the form still has it.
  form_->AddComponent(box);
  parent->RemoveComponent(*box);
  EXPECT_EQ(Take(*box), "");
  EXPECT_EQ(parent->GetComponent<Box>(), box) << "listed until it is disposed";
  form_->RemoveComponent(*box);
  EXPECT_EQ(Take(*box), "dispose ");
  EXPECT_EQ(parent->GetComponent<Box>(), nullptr);
  EXPECT_THAT(form_->Components(), testing::ElementsAre(parent));
  EXPECT_EQ(box->GetForm(), nullptr);
}

TEST_F(UIComponentTest, FloatingComponentsBelongToTheScreen) {
  const auto parent = MakeBox(0, 4), floating = MakeBox(1, 2);
  form_->AddComponent(parent);
  // A floating component is added through the parent but listed by the form. That listing doesn't
  // keep it alive: removal from the parent alone disposes it.
  parent->AddComponent(floating, DisplayModes::Float, 3);
  EXPECT_THAT(form_->Components(), testing::ElementsAre(parent, floating));
  parent->RemoveComponent(*floating);
  EXPECT_TRUE(floating->IsDispose());
}

TEST_F(UIComponentTest, KeptComponentsOnlyLeaveTheirContainers) {
  const auto kept = MakeBox(0, 4), child = MakeBox(1, 2);
  kept->AddComponent(child);
  // A kept component survives its removal together with its children, which stay attached to it.
  // It then lives until RemoveKeepComponents disposes it and them.
  kept->SetKeep(true);
  form_->AddComponent(kept);
  form_->RemoveComponent(*kept);
  EXPECT_TRUE(form_->Components().empty());
  EXPECT_FALSE(kept->IsDispose());
  EXPECT_EQ(child->GetParent(), kept.get());
  UIComponent::RemoveKeepComponents();
  EXPECT_TRUE(kept->IsDispose());
  EXPECT_TRUE(child->IsDispose());
}

TEST_F(UIComponentTest, HasALayerWhileItIsHeld) {
  const auto box = MakeBox(0, 2);
  UIOffscreen& layer = box->GetOffscreen();
  layer.SetEnable(true);
  // Enabling alone makes no layer. It comes into being when the box joins a form.
  EXPECT_EQ(layer.GetObject(), nullptr);
  form_->AddComponent(box);
  const std::shared_ptr<Offscreen> first = layer.GetObject();
  ASSERT_NE(first, nullptr);
  // Order 0 is what the layer already has, so the same object stays. A different order replaces
  // the object, so a pointer taken earlier no longer names the current layer.
  layer.SetOrder(0);
  EXPECT_EQ(layer.GetObject(), first);
  layer.SetOrder(1);
  EXPECT_NE(layer.GetObject(), first);
  form_->RemoveComponent(*box);
  EXPECT_EQ(layer.GetImage(), nullptr);
  // Removal from the form also takes the layer off the list of all offscreens, so none is left to
  // be rendered.
  EXPECT_TRUE(Offscreen::All().empty());
}

TEST_F(UIComponentTest, DrawsItsLayerAnewWhenThatIsAskedForOrSeen) {
  const auto box = MakeBox(2, 3);
  box->GetOffscreen().SetEnable(true);
  form_->AddComponent(box);
  // Lays out and renders the layers without drawing the form, which separates rendering a layer
  // from drawing its box.
  const auto frame = [] {
    host::LayerCamera::LayoutAll();
    host::LayerCamera::RenderAll();
  };
  DrawForm();
  EXPECT_EQ(Take(*box), "update static dynamic ");
  // The box starts at pixel 2 and is 3 wide. Its layer paints just the first two pixels, so pixel
  // 4 stays empty.
  ExpectPicture("..gr..\n......\n");
  frame();
  EXPECT_EQ(Take(*box), "dynamic ");
  forms_.Push(std::make_shared<FormBase>(2));
  frame();
  EXPECT_EQ(Take(*box), "") << "below another screen";
  // Below another screen a layer rests until it is asked for. Refresh(true) asks for the dynamic
  // part alone.
  box->Refresh(true);
  frame();
  EXPECT_EQ(Take(*box), "dynamic ");
  box->Refresh();
  // The smaller request must not cancel the pending full one, so the static part is still
  // rendered.
  box->Refresh(true);
  frame();
  EXPECT_EQ(Take(*box), "static dynamic ");
}

}  // namespace
}  // namespace velmo::loom
