#include <cmath>
#include <cstdio>

#include "host/gui/gui.h"
#include "host/program/program.h"
#include "host/window/screen.h"

class Demo : public host::Component {
  void GuiPass() override {
    host::TextStyle style{.size = 24};
    if (host::Gui::Button({20, 200, 200, 40}, u"押す Press", style, "b"))
      host::Program::ShowToast(u"こんにちは", 2000);
    host::Gui::Box({10, 10, 100, 50}, {1, 0, 0, 1});
    host::Gui::Label({20, 100, 300, 30}, u"こんにちは World ｶﾀｶﾅ ไทย हिन्दी عربي", style);
    host::Gui::TextField({20, 260, 300, 40}, text, style, "t");
  }
  std::u16string text = u"テキスト";
};
int main(int argc, char** argv) {
  auto options = host::Options::Parse(argc, argv);
  return host::Program::Run(options, [] { return std::make_unique<Demo>(); });
}
