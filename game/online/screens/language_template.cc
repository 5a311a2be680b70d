/*
 * Exports the game's texts as a language pack, uploads them and opens their page. UploadTemplate
 * runs on HttpForm's worker and leaves the uploaded names in the result; OpenTemplatePage reads
 * them on the UI thread. Since HttpForm reports failures itself here, the page opens only after
 * the upload has worked.
 */
#include "game/online/screens/language_template.h"

#include "framework/lang/language.h"
#include "framework/online/velmo_base.h"
#include "game/online/screens/http_form.h"
#include "game/state/app_data.h"

namespace game {
namespace {

const std::u16string kOriginal = u"orgFile", kCopy = u"copyFile";

// The same sum as Java's String.hashCode: "ab" gives 97 * 31 + 98 = 3105. It is computed unsigned,
// because signed overflow is undefined.
int32_t Hash(std::u16string_view text) {
  uint32_t hash = 0;
  for (const char16_t character : text) hash = hash * 31 + character;
  return static_cast<int32_t>(hash);
}

/// Unless the service has it already. Answers the file's name.
std::u16string Upload(const std::u16string& file, std::u16string_view text) {
  if (VelmoBase::ConnectLangPackCheck(file, AppData::APPLI_VERSION, Hash(text))) {
    VelmoBase::ConnectLangPackSet(file, AppData::APPLI_VERSION, Hash(text), text);
  }
  return file;
}

void UploadTemplate(bool japanese, HttpForm::ResultData& result) {
  const LangPackExport pack =
      Language::MakeLangPackTemplate(japanese, AppData::APPLI_VERSION, true);
  // Without copy data there is one file under its own name. Otherwise "x.csv" becomes "x(org).csv"
  // and "x(cpy).csv".
  if (pack.CopyData.empty()) return result.Add(kOriginal, Upload(pack.File, pack.OrgData));
  const std::u16string stem = pack.File.substr(0, pack.File.rfind(u'.'));
  result.Add(kOriginal, Upload(stem + u"(org).csv", pack.OrgData));
  result.Add(kCopy, Upload(stem + u"(cpy).csv", pack.CopyData));
}

void OpenTemplatePage(HttpForm::ResultData& result) {
  std::optional<std::u16string_view> copy;
  // Stays empty when only one file was uploaded.
  if (const auto* name = result.Get<std::u16string>(kCopy)) copy = *name;
  VelmoBase::ConnectLangPackWeb(*result.Get<std::u16string>(kOriginal), copy);
}

}  // namespace

std::shared_ptr<FormBase> MakeLanguageTemplateUpload(bool japanese) {
  return std::make_shared<HttpForm>(std::bind_front(UploadTemplate, japanese), OpenTemplatePage);
}

}  // namespace game
