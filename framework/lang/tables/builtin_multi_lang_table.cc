#include "framework/lang/tables/builtin_tables.h"

namespace velmo::loom {

// clang-format off
const std::vector<BuiltInMessage> BUILTIN_MULTI_LANG_TABLE = {
    {u"広告まで <0>秒", u"Ad in <0> sec.", u"广告播放前 <0>秒", u"廣告播放前 <0>秒", u"광고까지 <0>초"},
    {u"アプリ情報>権限から権限を許可して頂く必要があります。", u"Permission is needed by going to App info> Permissions.", u"需要从应用信息>权限管理中开启权限。", u"需要從應用程式咨詢>權限管理中開啟權限。", u"앱 정보>권한 에서 권한을 허가해 주십시오."},
    {u"スクリーンショットを端末へ保存する為に次の画面でストレージ権限を許可してください。", u"In order to save the screenshot to your device, please allow storage permission on the next screen.", u"In order to save the screenshot to your device, please allow storage permission on the next screen.", u"In order to save the screenshot to your device, please allow storage permission on the next screen.", u"In order to save the screenshot to your device, please allow storage permission on the next screen."},
    {u"Offerboardの機能をご利用する際には\n追跡型広告制限を解除し、アプリを再起動してください。\n設定アプリ > プライバシー > 広告 > 追跡型広告制限", u"How to use OfferBoard\n- Terminate \"Limit Ad Tracking\" and restart the game.\n* Setting app > Privacy > Advertising > Limit Ad Tracking"},
    {u"広告読み込み中", u"Loading Advert"},
    {u"この後、動画広告が表示されるよ", u"After this, ads video will be played."},
    {u"この後、オファーウォールが表示されるよ", u"After this, an offerwall is shown up."},
    {u"データ受信", u"Recieve Data"},
    {u"ｺｰﾄﾞ入力", u"Enter Code"},
    {u"最終更新[<0>]<br>ベルモアカウントに紐づいたデータが見つかりました。<br>このデータで復元しますか?", u"Last updated <0><br> We've found data associated with your Velmo's account. <br> Do you want to restore with this data?"},
    {u"ベルモランドの<br>フレンドから探す", u"Find from<br>VelmoLand's friend."},
    {u"ﾊｲｽｺｱ", u"High Score", u"纪录", u"最高得分", u"최고 점수", u"คะแนนสูงสุด"},
    {u"ロードに失敗しました<br>１つ前のデータへ戻しますか？", u"Load failed. Return to previous data?"},
};
// clang-format on

}  // namespace velmo::loom
