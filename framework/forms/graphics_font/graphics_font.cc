/*
 * Finds, draws and orders texts that exist as pictures. `Draw` goes through `Search`, which takes
 * an entry from the shared `renderData_` or reads the packaged file for the current language. In
 * the editor, `Create` puts a request into both `renderData_` and `taskList_`, and the form it
 * pushes fills in the picture on that same object, so that `Draw` finds it without loading.
 */
#include "framework/forms/graphics_font/graphics_font.h"

#include <algorithm>

#include "framework/forms/graphics_font/graphics_font_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/jstring.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

constexpr float kScreenScale = 200;

std::optional<Bytes> ReadPackaged(const std::u16string& file) {
  return Storage::Read(Storage::MEDIA_RESOURCE, false, file);
}

}  // namespace

std::u16string GraphicsFont::GetLanguage() {
  return StringEx::ToLowerCase(Language::GetLanguageCode());
}

std::u16string GraphicsFont::GetFolder() {
  return u"graphics_font/" + GetLanguage();
}

std::shared_ptr<GraphicsFont::Data> GraphicsFont::Load(std::u16string_view file) {
  const std::u16string path = GetFolder() + u"/" + std::u16string(file);
  const std::optional<Bytes> picture = ReadPackaged(path + u".png");
  if (!picture) return nullptr;
  auto data = std::make_shared<Data>();
  data->File = file;
  // Without this file `hashCode_` stays 0 and `GetHashCode` works from the default fields, as the
  // text isn't known here. `Draw` still takes the picture, because it asks for hash 0.
  if (const auto hash = ReadPackaged(path + u"_hash.txt")) {
    data->hashCode_ = JInteger::ParseInt(JString::New(*hash));
  }
  data->image_ = Image::Load(*picture, Image::Format::Default, Image::Filter::Default);
  return data;
}

std::shared_ptr<GraphicsFont::Data> GraphicsFont::Search(std::u16string_view file, int hash) {
  const auto fits = [hash](const Data& data) { return hash == 0 || data.GetHashCode() == hash; };
  const auto cached = renderData_.find(file);
  if (cached != renderData_.end()) {
    const std::shared_ptr<Data> data = cached->second;
    // An entry keeps the language of its creation, so after a switch the old picture is dropped
    // and the new folder is read.
    if (data->langCode_ == GetLanguage() && fits(*data)) return data;
    data->Dispose();
    renderData_.erase(cached);
  }
  std::shared_ptr<Data> loaded = Load(file);
  // Nothing is stored on a miss, so the next call looks in the package again.
  if (!loaded || !fits(*loaded)) return nullptr;
  return renderData_[std::u16string(file)] = loaded;
}

bool GraphicsFont::Draw(Graphics& g, std::u16string_view file, float x, float y, int widthMax,
                        int anchor) {
  constexpr int kVertical =
      Graphics::ANCHOR_TOP | Graphics::ANCHOR_MIDDLE | Graphics::ANCHOR_BOTTOM;
  const std::shared_ptr<Data> data = Search(file);
  if (!data || !data->image_) return false;
  const auto width = static_cast<float>(data->image_->GetWidth());
  const auto height = static_cast<float>(data->image_->GetHeight());
  float scale = 0.5f;
  // A picture 400 wide with `widthMax` 100 gets 0.25; one 150 wide stays at 0.5.
  if (widthMax != -1) scale = std::min(scale, static_cast<float>(widthMax) / width);
  // At scale 0.25 a picture 80 high moves down by 80 * 0.25 / 2 = 10, so the middle of its 20
  // units is at 20, as it is for the 40 of half size.
  if (!(anchor & kVertical)) y += height * (0.5f - scale) / 2;  // about the same middle

  g.PushMatrix(Matrix::Scale(scale, scale));
  g.BeginLocalCoordination(x, y);
  const auto [left, top] = Graphics::GetAnchorPositionF(x, y, width, height, anchor);
  g.DrawImage(data->image_, left, top);
  g.EndLocalCoordination();
  g.PopMatrix();
  return true;
}

void GraphicsFont::Create(const std::shared_ptr<Data>& data, bool enforce) {
  if (!Config::LOOM_EDITOR) return;
  if (const auto made = Search(data->File, data->GetHashCode())) {
    if (!enforce) return;
    made->Dispose();
    renderData_.erase(made->File);
  }
  if (ApplicationScreen::GetScreen()->GetScaleRatio(false) != kScreenScale) {
    Log::Info(u"[GraphicsFont.Create] 画面の横幅を 480 にしてください。");
    return;
  }
  // Entered before there is a picture: `Draw` returns false until then, and a second request with
  // the same look stops at `Search` above, unless enforced.
  renderData_[data->File] = data;
  taskList_.push_back(data);
  FormManagerBase& forms = *FormManagerBase::GetInstance();
  const FormBase* top = forms.GetTopForm();
  // The open form takes the new request from the queue itself.
  if (top && top->GetId() == FormBase::FORMID_GRAPHICS_FONT) return;
  forms.Push(std::make_shared<GraphicsFontForm>());
}

}  // namespace velmo::loom
