#include "framework/online/requests/lang_pack_requests.h"

#include "framework/input/canvas/canvas.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/service_addresses.h"
#include "javalib/jlocale.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

std::u16string Script(const std::u16string& parameters) {
  return ServiceAddresses::Join(VelmoBase::GetInstance().GetCommonServer(),
                                u"com/cgi/langpack.php" + parameters);
}

std::u16string PackScript(std::u16string_view mode, std::u16string_view file, int ver, int hash) {
  return Script(VelmoBase::MakeQuery(u"mode", mode) + VelmoBase::MakeQuery(u"file", file) +
                VelmoBase::MakeQuery(u"ver", ver) + VelmoBase::MakeQuery(u"hash", hash));
}

std::u16string WithoutBlanks(std::u16string_view name) {
  std::u16string rest(name);
  std::erase_if(rest, [](char16_t c) { return c == u' ' || c == u'\u3000'; });
  return rest;
}

}  // namespace

bool LangPackRequests::ConnectLangPackCheck(std::u16string_view file, int ver, int hash) {
  const Bytes answer = VelmoBase::Connect(PackScript(u"check", file, ver, hash));
  return JInteger::ParseInt(JString::New(answer)) == 1;
}

void LangPackRequests::ConnectLangPackSet(std::u16string_view file, int ver, int hash,
                                          std::u16string_view data) {
  VelmoBase::Connect(PackScript(u"set", file, ver, hash), StringEx::GetBytes(data));
}

void LangPackRequests::ConnectLangPackWeb(std::u16string_view file,
                                          std::optional<std::u16string_view> copyFile) {
  const std::u16string page = Script(u"?file=" + WithoutBlanks(file) +
                                     (copyFile ? u"&file2=" + WithoutBlanks(*copyFile) : u""));
  if (!page.empty()) Canvas::OpenBrowser(page);
}

AnswerParts LangPackRequests::ConnectLangPackLib() {
  return ConnectLangPackLib({}, JLocale::GetDefault().ToString());
}

AnswerParts LangPackRequests::ConnectLangPackLib(std::u16string_view fromLang,
                                                 std::u16string_view toLang) {
  return VelmoBase::Connect(
      Script(VelmoBase::MakeQuery(u"mode", u"lib") + VelmoBase::MakeQuery(u"from", fromLang) +
             VelmoBase::MakeQuery(u"lang", toLang)),
      std::nullopt, true, true);
}

}  // namespace velmo::loom
