#include "game/util/lib/blocked_words.h"

#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "javalib/string_ex.h"

namespace game {
namespace {

/// Words in hiragana or with Latin letters stand for their other spellings too. The last one begins
/// with a laugh, "わらわら".
constexpr std::u16string_view kWords =
    u"あだると あばずれ あへん 阿片 あほ 阿呆 あんぽんたん いかさま いかれぽんち いんちき "
    u"いんぽ いんらん 淫乱 うざい うすのろ うすらばか うそつき うんこ うんち av女優 えっち "
    u"えろほん おしっこ おたんこなす おたんちん おっぱい おなにー おなら おまんこ かくせいざい "
    u"覚醒剤 かけごと 賭け事 かけまーじゃん 賭け麻雀 かじの かまとと かんちょう 浣腸 きえろ "
    u"消えろ きしょい きもい ぎゃんぶる きんたま 金玉 くそったれ くたばれ けいば 競馬 けいりん "
    u"競輪 ky野郎 げす 下衆 こかいん ごみ ころす 殺す ごろつき こんどーむ さぎし 詐欺師 じじい "
    u"しね 死ね しょうべん 小便 しんなー すけべ すっとこどっこい すとりっぷ すろっと せくはら "
    u"せっくす sex そーぷらんど たいま 大麻 だまれ 黙れ たわけ ちかん 痴漢 ちくしょう 畜生 "
    u"ちくび 乳首 ちじょ 痴女 ちんこ ちんちろりん ちんぴら ちんぽ でくのぼう でぶ でりへる "
    u"とうさつ 盗撮 どえす どえむ どけち とばく 賭博 どらっぐ どろぼう 泥棒 とんちき とんま "
    u"なかだし 中出し なめんな ぬーど のうなし 能無し のぞきま 覗き魔 のろま ばいしゅん 売春 "
    u"ばいぶ ばか 馬鹿 ばから ばくち 博打 ぱちすろ ぱちんこ はなくそ ばばあ はめどり はれんち "
    u"破廉恥 びっち ひとでなし ふぁっく ふうぞく 風俗 ふぇら ぶさいく ふしだら ぶた 豚 "
    u"ぶっころす ぶりっこ ふりん 不倫 へたくそ へたれ へっぽこ へろいん へんたい 変態 ぼけ "
    u"ぼけなす ぼっき 勃起 ほらふき ぽるの ぼんくら まーじゃん 麻雀 まぬけ 間抜け まやく 麻薬 "
    u"まりふぁな まんこ むのう 無能 めざわり 目障り もっこり もるひね やおちょう 八百長 "
    u"やくたたず 役立たず やくちゅう 薬中 やみきん 闇金 やりちん やりまん よわむし 弱虫 "
    u"らぶほてる らりってる らんこう 乱交 るーれっと れいぷ ろくでなし ろしゅつきょう 露出狂 "
    u"わいせつ わいだん 猥談 わいろ 賄賂 ww雑魚";

/// Hiragana without marks, in the order of the half-width katakana from "ｦ" on.
constexpr std::u16string_view kPlainKana =
    u"をぁぃぅぇぉゃゅょっーあいうえおかきくけこさしすせそたちつてとなにぬねの"
    u"はひふへほまみむめもやゆよらりるれろわん";

std::u16string ToKatakana(std::u16string hiragana) {
  for (char16_t& kana : hiragana) {
    if (kana != u'ー') kana = static_cast<char16_t>(kana + (u'ア' - u'あ'));
  }
  return hiragana;
}

/// "ば" and "ぱ" follow "は" in Unicode; in half width their marks are letters of their own.
std::u16string ToHalfWidth(std::u16string_view hiragana) {
  std::u16string narrow;
  for (char16_t kana : hiragana) {
    int marks = 0;
    for (; kPlainKana.find(kana) == kPlainKana.npos; --kana) ++marks;
    narrow += static_cast<char16_t>(u'ｦ' + kPlainKana.find(kana));
    if (marks > 0) narrow += marks == 1 ? u'ﾞ' : u'ﾟ';
  }
  return narrow;
}

std::vector<std::u16string> Spellings(const std::u16string& word) {
  if (word[0] >= u'ぁ' && word[0] <= u'ん') return {word, ToKatakana(word), ToHalfWidth(word)};
  if (word[0] > u'z') return {word};
  const std::u16string capitals = StringEx::ToUpperCase(word);
  return {StringUtil::ToWideString(capitals), StringUtil::ToWideString(word), capitals, word};
}

}  // namespace

std::vector<std::u16string> BlockedWords() {
  std::vector<std::u16string> words;
  for (const std::u16string& word : StringUtil::Split(kWords, u" ")) {
    for (std::u16string& spelling : Spellings(word)) words.push_back(std::move(spelling));
  }
  return words;
}

}  // namespace game
