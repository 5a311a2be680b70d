/*
 * Makes the requested pictures by photographing the screen. While a request is at the front of the
 * queue, `Draw` shows it in key colours and notes the area it takes; `Update` has the screen saved
 * to a temporary file, waits until that can be read, and lets `Generate` cut out, convert and
 * store the text. Then the count of updates starts again for the next request. After the last one
 * the form closes and a box tells that the work is done.
 */
#include "framework/forms/graphics_font/graphics_font_form.h"

#include "framework/forms/library/dialog_form.h"
#include "framework/forms/library/window_style.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_base.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/loom_util.h"
#include "framework/resources/image/image.h"
#include "framework/settings/run_state.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/system/system.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view TEMP_FILE = u"gfont_temp.png";
constexpr int kPatience = 100;  // updates until the picture of the screen has to be there
constexpr float kX = 20, kY = 20;

std::string DataFile(std::u16string_view name) {
  return host::ToUtf8(RunState::GetDataPath() + u"/" + std::u16string(name));
}

}  // namespace

bool GraphicsFontForm::Init() {
  LibraryFormBase::Init();
  SetSoftLabel(u"", u"");
  return true;
}

void GraphicsFontForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  if (GraphicsFont::Tasks().empty()) return;
  const GraphicsFont::Data& data = *GraphicsFont::Tasks().front();
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF view = GetViewSize();
  g.FillRect(0, 0, view.Width, view.Height, Graphics::BLUE);
  g.PushFont(data.FontSize);
  const size_t rings = data.OutlineColors.size();
  // From the back to the front: a later layer covers the middle of the one before. Two rings reach
  // 2 and 1 units out, a single one 1 unit.
  if (rings >= 2) DrawRing(g, data, Graphics::BLACK, 4 / 3.0f);
  if (rings >= 1) DrawRing(g, data, rings == 1 ? Graphics::BLACK : Graphics::WHITE, 1 / 3.0f);
  g.SetColor(Graphics::RED);
  for (int i = 0; i <= data.WideSize; ++i) {
    g.DrawString(data.Text, kX + static_cast<float>(i), kY);
  }
  // Begins 10 units before `kX` and `kY` and leaves room for the rings, which reach out by 2 at
  // most.
  captureRect_ = {10, 10, g.StringWidth(data.Text) + data.WideSize + 21,
                  g.GetFont().GetHeight() + 20};
  g.PopFont();
}

/// The text moved to all sides by one unit more than `innermost`, in three steps.
void GraphicsFontForm::DrawRing(Graphics& g, const GraphicsFont::Data& data, int color,
                                float innermost) {
  g.SetColor(color);
  for (int i = 0; i <= data.WideSize; ++i) {
    for (int step = 0; step < 3; ++step) {
      // From 1/3 the steps are 1/3, 2/3 and 1; from 4/3 they are 4/3, 5/3 and 2, so the outer ring
      // goes on where the inner one ends.
      const float distance = innermost + static_cast<float>(step) / 3;
      for (int side = 0; side < 9; ++side) {
        if (side == 4) continue;  // the text's own place
        g.DrawString(data.Text,
                     kX + static_cast<float>(i) + distance * static_cast<float>(side % 3 - 1),
                     kY + distance * static_cast<float>(side / 3 - 1));
      }
    }
  }
}

bool GraphicsFontForm::Update() {
  LibraryFormBase::Update();
  auto& tasks = GraphicsFont::Tasks();
  if (tasks.empty()) return Pop();
  // The first update leaves time for `Draw` to show this text before the screen is taken.
  if (++frame_ == 2) LoomUtil::CaptureScreenshot(TEMP_FILE);
  if (frame_ < 3) return true;
  const std::shared_ptr<Image> capture = LoadCapture();
  if (!capture) {
    // The file is looked for from the third update on; the 101st gives up.
    if (frame_ > kPatience) throw IOException(u"The screen gave no picture of itself.");
    return true;
  }
  Generate(*tasks.front(), *capture);
  capture->Dispose();
  // Left in place, it would be taken for the picture of the next text on that one's third update.
  host::DeleteFile(DataFile(TEMP_FILE));
  tasks.pop_front();
  frame_ = 0;
  if (!tasks.empty()) return true;
  Pop();
  // The editor has no boxes of a device.
  DialogForm::Start(Dialog::DIALOG_INFO, u"OK", LT(u"グラフィックフォントを作成しました"), {}, {});
  return true;
}

/// None while the picture is still to be written.
std::shared_ptr<Image> GraphicsFontForm::LoadCapture() {
  const auto file = host::ReadFile(DataFile(TEMP_FILE));
  return file ? Image::Load(*file, Image::Format::ARGB32, Image::Filter::Point) : nullptr;
}

void GraphicsFontForm::Generate(GraphicsFont::Data& data, Image& capture) const {
  // The 0.1 keeps a ratio such as 199.95 from being cut to 199. At 200 the area doubles and the
  // margin below is 10 pixels.
  const int scale = static_cast<int>(ApplicationScreen::GetScreen()->GetScaleRatio(false) + 0.1f);
  Rect area = captureRect_ * scale / 100;
  if (view_) area = {area.X + view_->GetX(), area.Y + view_->GetY(), area.Width, area.Height};
  FontPixels pixels = FontPixels::CutOut(capture, area, scale * 5 / 100);
  pixels.Smooth();
  data.image_ = pixels.Convert(data).MakeImage();
  // Thrown before `Save`, so that no files are written for an empty picture.
  if (!data.image_) throw InvalidDataException(u"The text " + data.Text + u" shows nothing.");
  Save(data);
}

// Written to the data folder, while `GraphicsFont::Load` reads packaged resources: the two files
// have to be packed before a later run finds them.
void GraphicsFontForm::Save(const GraphicsFont::Data& data) {
  const std::u16string folder = GraphicsFont::GetFolder();
  host::CreateFolder(DataFile(folder), host::System::DataFolder());
  host::WriteFile(DataFile(folder + u"/" + data.File + u".png"),
                  LoomUtil::EncodeToPNG(*data.image_->GetTexture2D()));
  const std::string hash = std::to_string(data.GetHashCode());
  host::WriteFile(DataFile(folder + u"/" + data.File + u"_hash.txt"),
                  {reinterpret_cast<const uint8_t*>(hash.data()), hash.size()});
}

}  // namespace velmo::loom
