/*
 * Lets the player pick a language from a list in one or two columns. Draw computes a Layout for
 * the current screen each time, and GetRow places the rows from it for both painting and touch, so
 * the two agree. `select_` moves with the input, while `index_` keeps marking the language the
 * form was opened with. Choosing stores the row number in `results_[0]` before the form pops;
 * going back leaves it empty.
 */
#include "framework/forms/library/language_select_form.h"

#include "framework/forms/library/window_style.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// Up to 6 languages stand in one column; from 7 on there are two.
constexpr size_t kLongestColumn = 6;
constexpr int kHeadingHeight = 24;

/// Names in scripts that the program's font may lack: the pack has them as pictures.
struct NamePicture {
  static constexpr int kImage = 16, kX = 104, kWidth = 152, kHeight = 42;
  static constexpr float kScale = 0.333f;

  std::u16string_view name;
  int y;
};
constexpr NamePicture kNamePictures[] = {
    {u"中文(简体)", 126}, {u"한국어", 168}, {u"ไทย", 210}, {u"हिंदी", 252}};

bool DrawNamePicture(Graphics& g, std::u16string_view name, float middle, float y, int color) {
  for (const NamePicture& picture : kNamePictures) {
    // The name must match exactly; any other spelling falls through to the program's font.
    if (picture.name != name) continue;
    g.PushBlendMode(Graphics::BLEND_COLOR, color);
    g.PushMatrix(Matrix::Scale(NamePicture::kScale, NamePicture::kScale));
    // The picture is drawn at a third of its size, 152 * 0.333 or about 51 wide, so a sixth of the
    // full width is half of what is seen and centres it on `middle`.
    g.DrawImage(Zuvareza::GetImage(NamePicture::kImage), middle - NamePicture::kWidth / 6.0f, y,
                NamePicture::kX, picture.y, NamePicture::kWidth, NamePicture::kHeight);
    g.PopMatrix();
    g.PopBlendMode();
    return true;
  }
  return false;
}

}  // namespace

/// The window for a screen of some size. A small screen that lies on its side shows it smaller.
struct LanguageSelectForm::Layout {
  int width, height;
  int rowWidth, rowHeight;
  float scale = 1;
};

LanguageSelectForm::LanguageSelectForm(std::vector<std::u16string> languages, int index,
                                       const OptionalText& /*customPackLocation*/)
    : LibraryFormBase(FORMID_LANGUAGESELECT),
      langs_(std::move(languages)),
      index_(index),
      draw2rows_(langs_.size() > kLongestColumn) {
  select_ = index;
  choices_ = static_cast<int>(langs_.size());
  if (Config::PRINT) {
    Log::Info(u"langs_.Length = " + JInteger::ToString(choices_) + u"    draw2rows_[" +
              (draw2rows_ ? u"True" : u"False") + u"]");
  }
}

bool LanguageSelectForm::Init() {
  LibraryFormBase::Init();
  SetSoftLabel(u"", u"戻る");
  return true;
}

bool LanguageSelectForm::OnTouchEvent(TouchEvent& e) {
  if (e.component->id == ID_DLGCMD) OnTouchDlgCmd(e.type, e.component->value, e);
  return false;
}

bool LanguageSelectForm::Update() {
  LibraryFormBase::Update();
  MoveByKeys();
  if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    // Stored before Pop, so the result is in place when the form leaves the stack. The number is
    // the row's position in the list given to the constructor.
    results_[0] = JInteger::ToString(select_);
    return Pop();
  }
  if (IsPushSoftLabel(u"戻る", 0)) Pop();
  return true;
}

void LanguageSelectForm::MoveByKeys() {
  // In two columns the rows are numbered across, so up and down move by 2 and left and right by 1.
  // There one key counts per update; in a single column, up and down held together cancel out.
  if (!draw2rows_) {
    if (canvas_->CheckKeyRepeat(Canvas::KEY_UP)) MoveSelection(-1);
    if (canvas_->CheckKeyRepeat(Canvas::KEY_DOWN)) MoveSelection(1);
  } else if (canvas_->CheckKeyRepeat(Canvas::KEY_UP)) {
    MoveSelection(-2);
  } else if (canvas_->CheckKeyRepeat(Canvas::KEY_DOWN)) {
    MoveSelection(2);
  } else if (canvas_->CheckKeyRepeat(Canvas::KEY_LEFT)) {
    MoveSelection(-1);
  } else if (canvas_->CheckKeyRepeat(Canvas::KEY_RIGHT)) {
    MoveSelection(1);
  }
}

LanguageSelectForm::Layout LanguageSelectForm::MakeLayout(SizeF screen) const {
  if (!draw2rows_) return {152, choices_ * 28 + kHeadingHeight, 150, 28};
  // An odd count rounds up to a full line: 7 languages take 4 lines, 4 * 26 + 24 = 128 high. The
  // width is two rows of 150 plus 2.
  Layout layout{302, (choices_ + 1) / 2 * 26 + kHeadingHeight, 150, 26};
  // Tested first, so a small screen on its side is scaled, to 302 * 0.75 = 226.5 wide, and not
  // narrowed.
  if (screen.Width < 400 && screen.Height < screen.Width) {
    layout.scale = 0.75f;
  } else if (screen.Width - 16 < static_cast<float>(layout.width)) {
    // An upright screen 240 wide gets a window of 224 with rows of 111; the type size and row
    // height stay as they are.
    layout.width = static_cast<int>(screen.Width - 16);
    layout.rowWidth = (layout.width - 2) / 2;
  }
  return layout;
}

void LanguageSelectForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetRenderSize(g);
  WindowStyle::Darken(g, screen, 128);
  const Layout layout = MakeLayout(screen);
  float left = screen.Width / 2 - layout.scale * static_cast<float>(layout.width / 2);
  float top = screen.Height / 2 - layout.scale * static_cast<float>(layout.height / 2);
  // Registered outside the scaled block below, since AddRowTouches applies the scale itself.
  AddRowTouches(layout, left, top);
  if (layout.scale == 1) return DrawList(g, layout, left, top);
  g.PushMatrix(Matrix::Scale(layout.scale, layout.scale));
  g.BeginLocalCoordination(left, top);
  DrawList(g, layout, left, top);
  g.EndLocalCoordination();
  g.PopMatrix();
}

RectF LanguageSelectForm::GetRow(const Layout& layout, int row) const {
  const int column = draw2rows_ ? row % 2 : 0, line = draw2rows_ ? row / 2 : row;
  return {static_cast<float>(column * (layout.width / 2)),
          static_cast<float>(kHeadingHeight + line * layout.rowHeight),
          static_cast<float>(layout.rowWidth), static_cast<float>(layout.rowHeight)};
}

void LanguageSelectForm::AddRowTouches(const Layout& layout, float left, float top) const {
  for (int i = 0; i < choices_; ++i) {
    const RectF row = GetRow(layout, i);
    const float scale = layout.scale;
    // At a scale of 0.75 that same row 5 is touched 113.25 right of and 57 below the window's
    // corner, and its size of 150 by 26 is cut to 112 by 19.
    AddTouch(ID_DLGCMD, static_cast<int>(left + scale * row.X),
             static_cast<int>(top + scale * row.Y), static_cast<int>(scale * row.Width),
             static_cast<int>(scale * row.Height), Tv(VALUE_SELECT, i), nullptr);
  }
}

void LanguageSelectForm::DrawList(Graphics& g, const Layout& layout, float left, float top) const {
  WindowStyle::DrawWindow(g, left, top, layout.width, layout.height,
                          u"Select Language(" + JInteger::ToString(choices_) + u")");
  for (int i = 0; i < choices_; ++i) {
    const RectF row = GetRow(layout, i);
    DrawRow(g, i, left + row.X, top + row.Y, layout);
  }
}

void LanguageSelectForm::DrawRow(Graphics& g, int row, float x, float y,
                                 const Layout& layout) const {
  constexpr int kPlain = 1, kSelected = 2, kCurrent = 3;  // frames of the window
  Seb& window = *Zuvareza::Window();
  const bool selected = row == select_;
  const int width = layout.rowWidth;
  // Its edge is seen around the row that is selected too.
  if (row == index_) window.DrawHorizontalLayer(g, x + 14, y + 4, width - 28, kCurrent, 0);
  // The current row gets the plain layer left out, unless it is selected. The layer here is inset
  // by 2 more on each side, 118 wide against 122 in a row of 150, which leaves the edge of the
  // current mark visible.
  if (row != index_ || selected) {
    window.DrawHorizontalLayer(g, x + 16, y + 6, width - 32, selected ? kSelected : kPlain, 0);
  }
  const std::u16string& name = langs_[static_cast<size_t>(row)];
  const int color = selected ? WindowStyle::SELECTED_COLOR : WindowStyle::TEXT_COLOR;
  // Names with a picture are done here; the rest are set as text, 20 in from either side of the
  // row.
  if (DrawNamePicture(g, name, x + static_cast<float>(width / 2), y + 7, color)) return;
  TextLayout::Draw(g, name, x + 20, y + 4, static_cast<float>(width - 40),
                   static_cast<float>(layout.rowHeight - 8), color, WindowStyle::LINE_SPACE,
                   WindowStyle::ANCHOR_MIDDLE);
}

}  // namespace velmo::loom
