#include "host/font/face.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_GASP_H

#include <future>
#include <map>
#include <optional>

namespace host {
namespace {

constexpr const char* kDefaultFamily = "VL PGothic";

template <typename T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library created = nullptr;
    FT_Init_FreeType(&created);
    return created;
  }();
  return library;
}

std::future<FcBool> listing;  // of the installed fonts

struct FontFile {
  std::string path;
  int index = 0;
};

/// The installed font that fits the pattern best, if it really has what was asked for.
template <typename Accept>
std::optional<FontFile> Match(FcPattern* wanted, Accept accept) {
  if (listing.valid()) listing.wait();
  // The default family comes first; with a language, only among the fonts that cover it.
  FcValue family{.type = FcTypeString};
  family.u.s = reinterpret_cast<const FcChar8*>(kDefaultFamily);
  FcValue language;
  const bool by_language = FcPatternGet(wanted, FC_LANG, 0, &language) == FcResultMatch;
  (by_language ? FcPatternAddWeak : FcPatternAdd)(wanted, FC_FAMILY, family, FcTrue);
  FcPatternAddBool(wanted, FC_SCALABLE, FcTrue);
  FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
  FcDefaultSubstitute(wanted);
  FcResult result = FcResultMatch;
  const Owned<FcPattern> found(FcFontMatch(nullptr, wanted, &result), FcPatternDestroy);
  FcChar8* path = nullptr;
  if (!found || !accept(found.get()) ||
      FcPatternGetString(found.get(), FC_FILE, 0, &path) != FcResultMatch) {
    return std::nullopt;
  }
  FontFile file{reinterpret_cast<const char*>(path), 0};
  FcPatternGetInteger(found.get(), FC_INDEX, 0, &file.index);
  return file;
}

const Face* Open(const std::optional<FontFile>& file) {
  return file ? Face::Open(file->path, file->index) : nullptr;
}

}  // namespace

void Face::ListInstalledAhead() {
  if (!listing.valid()) listing = std::async(std::launch::async, FcInit);
}

const Face* Face::Open(const std::string& file, int index) {
  static std::map<std::pair<std::string, int>, std::unique_ptr<Face>> faces;
  const auto [entry, added] = faces.try_emplace({file, index});
  if (!added) return entry->second.get();
  // Both libraries map the file: of its megabytes only the glyphs that are shown get read.
  std::unique_ptr<Face> face(new Face);
  if (FT_New_Face(Library(), file.c_str(), index, &face->face_) != 0 ||
      !FT_IS_SCALABLE(face->face_)) {
    return nullptr;
  }
  const Owned<hb_blob_t> blob(hb_blob_create_from_file(file.c_str()), hb_blob_destroy);
  const Owned<hb_face_t> shaping_face(hb_face_create(blob.get(), static_cast<unsigned>(index)),
                                      hb_face_destroy);
  face->shaper_ = hb_font_create(shaping_face.get());
  face->id_ = static_cast<int>(faces.size());
  face->name_ = std::string(face->face_->family_name ? face->face_->family_name : file);
  entry->second = std::move(face);
  return entry->second.get();
}

const Face* Face::ForLanguage(const std::string& language) {
  const Owned<FcPattern> wanted(FcPatternCreate(), FcPatternDestroy);
  const auto* name = reinterpret_cast<const FcChar8*>(language.c_str());
  if (!language.empty()) FcPatternAddString(wanted.get(), FC_LANG, name);
  return host::Open(Match(wanted.get(), [&](FcPattern* found) {
    FcLangSet* languages = nullptr;
    return language.empty() ||
           (FcPatternGetLangSet(found, FC_LANG, 0, &languages) == FcResultMatch &&
            FcLangSetHasLang(languages, name) != FcLangDifferentLang);
  }));
}

const Face* Face::ForCharacter(char32_t character) {
  const Owned<FcPattern> wanted(FcPatternCreate(), FcPatternDestroy);
  const Owned<FcCharSet> characters(FcCharSetCreate(), FcCharSetDestroy);
  FcCharSetAddChar(characters.get(), character);
  FcPatternAddCharSet(wanted.get(), FC_CHARSET, characters.get());
  return host::Open(Match(wanted.get(), [&](FcPattern* found) {
    FcCharSet* covered = nullptr;
    return FcPatternGetCharSet(found, FC_CHARSET, 0, &covered) == FcResultMatch &&
           FcCharSetHasChar(covered, character);
  }));
}

Face::~Face() {
  hb_font_destroy(shaper_);
  if (face_) FT_Done_Face(face_);
}

bool Face::Has(char32_t character) const {
  return FT_Get_Char_Index(face_, character) != 0;
}

bool Face::HasHardEdges() const {
  constexpr FT_UInt kAnySize = 0xFFFF;
  const FT_Int wanted = FT_Get_Gasp(face_, kAnySize);
  return wanted != FT_GASP_NO_TABLE && (wanted & FT_GASP_DO_GRAY) == 0;
}

float Face::UnitsPerEm() const {
  return static_cast<float>(face_->units_per_EM);
}

float Face::Ascent() const {
  const auto ascent = static_cast<float>(face_->ascender);
  return ascent / (ascent - static_cast<float>(face_->descender));
}

}  // namespace host
