#pragma once

#include <array>
#include <string_view>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that draws the short speech balloons over people, buildings and rows.
class Balloons {
 public:
  enum : int {
    BALLOON_OOKEGA,            // badly hurt
    BALLOON_TIRYOUTYUU,        // being treated
    BALLOON_IE_GA_NAI,         // no home
    BALLOON_IKU_TOKORO_NAI,    // nowhere to go
    BALLOON_HUSOKU,            // running short
    BALLOON_AKI,               // vacant
    BALLOON_IDOU_MOTO,         // moved from here
    BALLOON_RAKUSYOU,          // an easy win
    BALLOON_YAYA_KANTAN,       // fairly easy
    BALLOON_OSORERUNA,         // fear not
    BALLOON_IKERUYO,           // can be done
    BALLOON_MUZUKASII,         // hard
    BALLOON_GANBATTE,          // good luck
    BALLOON_KASHIKOSA,         // wisdom
    BALLOON_NAKAYOSHI,         // good friends
    BALLOON_DEKIMASHITA,       // it is ready
    BALLOON_KENKYUUJO_GA_NAI,  // no laboratory
    BALLOON_IRASSYAI,          // welcome
    BALLOON_START,
    BALLOON_SAISYONO_NAKAMA,   // first companion
    BALLOON_SYUPPATU,          // setting off
    BALLOON_DOUZO,             // here you are
    BALLOON_ARIGATOU,          // thank you
    BALLOON_TOUTYAKU,          // arrived
    BALLOON_ONAKA_SUITA,       // hungry
    BALLOON_KANSEI,            // completed
    BALLOON_KAIHUKU,           // recovered
    BALLOON_SYUURI_KANRYOU,    // repaired
    BALLOON_SYUURI_TYU,        // under repair
    BALLOON_KAITIKUSUMU,       // rebuilt
    BALLOON_BOKUJOU_NAI,       // no ranch
    BALLOON_KOUJI_MATI,        // waiting for builders
    BALLOON_KEIKENTI,          // experience
    BALLOON_MISEGA_TOOI,       // the shop is far
    BALLOON_MANINKA,           // full
    BALLOON_MEIBUTU,           // speciality
    BALLOON_YADO_GA_TOOI,      // the inn is far
    BALLOON_SYUUKAKU_DEKINAI,  // can't harvest
    BALLOON_ID_MAX,
  };
  static constexpr std::array<std::u16string_view, BALLOON_ID_MAX> BalloonTexts{
      u"大ケガ",      u"治療中",      u"家がない", u"行く所ない", u"不足…",        u"空き",
      u"移動元",      u"楽勝だよ",    u"やや簡単", u"恐れるな",   u"イケるよ",     u"難しい…",
      u"…がんばって", u"賢さ",        u"仲良し",   u"できました", u"研究所がない", u"いらっしゃい",
      u"スタート!",   u"最初の仲間",  u"出発!!",   u"どうぞ",     u"ありがとう",   u"到着!!",
      u"お腹すいた",  u"完成",        u"回復",     u"修理完了!!", u"修理中",       u"改築済み",
      u"牧場ない",    u"工事待ち",    u"経験値",   u"店が遠い…",  u"満員か…",      u"名物",
      u"宿が遠い…",   u"収穫できない"};

  /// Complaints are.
  static bool IsBalloonTextRed(int type);
  /// `leftAdd` and `rightAdd` make room beside the text.
  static void DrawBalloon(Graphics& g, int type, int x, int y, int leftAdd = 0, int rightAdd = 0);
  /// Put together from pictures, its words too.
  static void DrawBalloonOld(Graphics& g, int type, int x, int y);
};

}  // namespace game
