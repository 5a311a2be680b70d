#pragma once

#include <string>

typedef struct FT_FaceRec_* FT_Face;
struct hb_font_t;

namespace host {

/// One font file, opened for shaping and for drawing its glyphs. Faces live for the whole run.
class Face {
 public:
  /// Has another thread list the installed fonts, so that the first text need not wait for that.
  static void ListInstalledAhead();
  /// None when the file is no scalable font.
  static const Face* Open(const std::string& file, int index);
  /// The installed font that suits a language ("ja", "zh-CN", ...), or the default family when it
  /// is empty. None when no installed font covers the language.
  static const Face* ForLanguage(const std::string& language);
  /// An installed font that has the character.
  static const Face* ForCharacter(char32_t character);

  ~Face();
  Face(const Face&) = delete;
  Face& operator=(const Face&) = delete;

  int Id() const { return id_; }
  const std::string& Name() const { return name_; }
  bool Has(char32_t character) const;
  FT_Face FreeType() const { return face_; }
  /// For shaping, in the units that its glyphs are designed in.
  hb_font_t* Shaper() const { return shaper_; }
  /// Its letters are made of dots, whose edges stay hard.
  bool HasHardEdges() const;
  float UnitsPerEm() const;
  /// How far below its upper edge a line of one pixel height has its baseline.
  float Ascent() const;

 private:
  Face() = default;

  int id_ = 0;
  std::string name_;
  FT_Face face_ = nullptr;
  hb_font_t* shaper_ = nullptr;
};

}  // namespace host
