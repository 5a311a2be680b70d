/*
 * Checks which components a form finds, updates and draws when two forms are stacked. Each Widget
 * writes its name and what happened to it into the fixture's shared steps, so one string shows
 * both the choice and the order. The fixture gives the lower form a part of its own and a floating
 * one, and the tests then ask the top form.
 */
#include "framework/input/component/ui_component.h"
#include "host/base/text.h"
#include "tests/framework/forms/forms_fixture.h"

namespace velmo::loom {
namespace {

class Widget : public UIComponent {
 public:
  Widget(std::u16string name, Steps& steps) : UIComponent(std::move(name)), steps_(steps) {
    // The steps below are those of enabled widgets.
    Enable = true;
  }

 private:
  void OnDraw(Graphics&, float, float, float, float) override { Note("drawn"); }
  void OnPreUpdate() override { Note("updated"); }
  void Note(const std::string& what) { steps_.Add(host::ToUtf8(GetName()) + " " + what + ","); }

  Steps& steps_;
};

class Lamp : public Widget {
  using Widget::Widget;
};

/// A lower form with a part of its own and a floating one, and a top form.
class FormComponentsTest : public FormsTest {
 protected:
  FormComponentsTest() {
    forms_.Push(lower_);
    forms_.Push(top_);
    Frame();
    Add<Widget>(*lower_, u"own", DisplayModes::Form, 0);
    Add<Lamp>(*lower_, u"floating", DisplayModes::Float, 0);
  }

  template <typename Kind>
  std::shared_ptr<UIComponent> Add(FormBase& form, std::u16string name, DisplayModes mode,
                                   int layer) {
    return form.AddComponent(std::make_shared<Kind>(std::move(name), steps_), mode, layer);
  }

  const std::shared_ptr<RecordingForm> lower_ = Form("lower"), top_ = Form("top");
};

TEST_F(FormComponentsTest, LookUpsFindTheFormsOwnPartsFirstThenFloatingOnesOfOthers) {
  EXPECT_EQ(top_->GetComponent(u"own"), nullptr);
  const auto floating = top_->GetComponent(u"floating");
  ASSERT_NE(floating, nullptr);
  EXPECT_EQ(top_->GetComponent<Widget>(), floating);
  // A typeid has to match exactly, and the floating part is a Lamp. The template look-up above
  // accepts derived types, so it found the same part.
  EXPECT_EQ(top_->GetComponent(typeid(Widget)), nullptr);  // it is more than that
  const auto mine = Add<Widget>(*top_, u"mine", DisplayModes::Manual, 0);
  EXPECT_EQ(top_->GetComponent<Widget>(), mine);
  // Its own part and the floating one. The lower form also counts two, its own and the floating
  // one, but not "mine", which belongs to the top form.
  EXPECT_EQ(top_->GetComponents<Widget>().size(), 2u);
  EXPECT_EQ(lower_->GetComponents<Widget>().size(), 2u);
}

TEST_F(FormComponentsTest, EachIsUpdatedAndDrawnAsItsModeAndLayerSay) {
  Add<Widget>(*top_, u"a", DisplayModes::Form, 1);
  Add<Widget>(*top_, u"b", DisplayModes::Form, 2);
  Add<Widget>(*top_, u"c", DisplayModes::Manual, 1);
  top_->UpdateComponents();
  // The last one added is updated first, and the manual one takes part as well.
  EXPECT_EQ(steps_.Take(), "c updated, b updated, a updated,");
  top_->during["Draw"] = [&] {
    Graphics& g = *Graphics::GetCurrent();
    // Drops what was noted before this point, so the string starts with the calls below.
    steps_.Take();
    top_->DrawComponents(g, 2, 1);
    top_->DrawComponents(g, 1);
    steps_.Add("|");
    // Without numbers, both layers and the lower form's floating part are drawn. The manual "c"
    // and the lower form's "own" are left out.
    top_->DrawComponents(g);
    return true;
  };
  // A component first updates itself when it is first drawn.
  EXPECT_EQ(Draw(),
            "a updated, a drawn, | a drawn, b updated, b drawn, floating updated, floating drawn,");
}

}  // namespace
}  // namespace velmo::loom
