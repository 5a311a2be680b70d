#pragma once

#include <array>
#include <string_view>

namespace game {

/// The part of `AppData` that names what the two soft keys can read. The labels are source texts,
/// translated where they are shown.
class SoftLabels {
 public:
  enum : int {
    SOFT_NONE,
    SOFT_KETTEI,   // confirm
    SOFT_SYURYOU,  // quit
    SOFT_MODORU,   // back
    SOFT_HAI,      // yes
    SOFT_IIE,      // no
    SOFT_KAKUNIN,  // check
    SOFT_SAVE,
    SOFT_MENU,
    SOFT_MY,         // own rank
    SOFT_HIGH_RANK,  // top ranks
    SOFT_SITE,
    SOFT_HOSOKU,   // capture
    SOFT_KAIZYO,   // release
    SOFT_SYOUSAI,  // details
    SOFT_HAZUSU,   // take off
    SOFT_KAIMEI,   // rename
    SOFT_ROTATE,
    SOFT_KAISI,    // start
    SOFT_KIRIKAE,  // switch
    SOFT_SKIP,
    SOFT_MAP,
    SOFT_STATUS,
    SOFT_HELP,
    SOFT_AUTO,
    SOFT_KAIJO,   // release
    SOFT_SETTEI,  // settings
    SOFT_MIGIHE,  // to the right
    SOFT_CANCEL,
    SOFT_ESCAPE,
    SOFT_AURA,
    SOFT_RIREKI,  // history
    SOFT_KIYAKU,  // terms
    SOFT_RENAME,  // friends
    SOFT_SUPPORT,
    SOFT_RESTORE,
    SOFT_END,
  };
  static constexpr std::array<std::u16string_view, SOFT_END> softLabels_{
      u"",         u"決定",     u"終了",  u"戻る", u"はい", u"いいえ", u"確認",   u"セーブ",
      u"メニュー", u"自分",     u"上位",  u"ｻｲﾄ",  u"捕捉", u"解除",   u"詳細",   u"外す",
      u"改名",     u"回転",     u"開始",  u"切替", u"省略", u"地図",   u"ｽﾃｰﾀｽ",  u"説明",
      u"自動",     u"解除",     u"設定",  u"右へ", u"中止", u"逃げる", u"オーラ", u"履歴",
      u"規約",     u"フレンド", u"ｻﾎﾟｰﾄ", u"復元"};

  /// Whether the soft key that shows this label was just pressed, or else `key`. Takes the press.
  static bool IsPushSoftLabel(int softLabel, int key = 0);
};

}  // namespace game
