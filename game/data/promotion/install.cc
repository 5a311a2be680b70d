/*
 * Reads the table row of an offered program, saves when its bonus was received, and picks its
 * name, id and icon by language. A getTime_ above 0 marks the bonus as received, both for IsGet
 * and for clearing new_ on loading.
 */
#include "game/data/promotion/install.h"

#include "framework/io/files/jar_inflater.h"
#include "framework/lang/language.h"
#include "framework/resources/image/image.h"
#include "game/data/support/table_line.h"
#include "game/state/game_calendar.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"

namespace game {
namespace {

size_t LanguageColumn() {
  return Language::Japanese() ? 0 : 1;
}

}  // namespace

Install Install::UnPack(std::u16string_view text) {
  Install app;
  int offer = 0;
  TableLine(text)
      .Int(app.id_, app.getNum_, app.gid_)
      .Byte(offer)
      .Texts(app.appName_)
      .Texts(app.appID_);
  app.free_ = offer == 1;  // Unlike other flags.
  // Short lists are filled up with empty texts, so that at() in the getters finds a column for
  // either language and IsCurrentLanguageApp answers false for a missing one.
  app.appName_.resize(2);
  app.appID_.resize(2);
  return app;
}

void Install::NewGame() {
  getTime_ = 0;
  new_ = true;
}

void Install::ListFields(Fields& fields) {
  fields.Long(getTime_).Flag(new_);
  if (fields.Loading() && IsGet()) new_ = false;
}

const std::u16string& Install::GetAppName() const {
  return appName_.at(LanguageColumn());
}

const std::u16string& Install::GetAppID() const {
  return appID_.at(LanguageColumn());
}

void Install::LoadIcon(JarInflater& archive) {
  // Dropped first, so that no earlier icon stays when the archive lacks the picture.
  icon_.reset();
  const std::u16string number = JInteger::ToString(gid_);
  const bool english = Language::English() && archive.Exist(number + u"_en.png");
  if (const std::optional<Bytes> picture =
          archive.GetData(number + (english ? u"_en.png" : u".png"))) {
    icon_ = Image::Load(*picture, Image::Format::Default, Image::Filter::Default);
  }
}

bool Install::IsAddBonus() const {
  return free_ && GameCalendar::GetRealDate() - 1 == id_;
}

}  // namespace game
