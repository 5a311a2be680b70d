# What is said again and again, so it is said briefly.

# Exploring

event search_not_food
  hero: 食料がない…。畑でたくわえてから 続きをやろう。 | We're out of food. Let's grow some more, and carry on from here later.

event battle_destroy_talk
  woolsey: みんな大ケガです。牧場で休んでから 出直しましょう。 | Everyone's knocked out. Let them rest in their dens, then try again.

event battle_destroy_casket_throw
  woolsey: 全滅です…。宝箱は置いて みんなを運んで帰ります。 | Everyone's knocked out. We'll have to leave the chests, and carry everyone home.

event map_battle_destroy_talk
  woolsey: 救助に来ました。島へもどって休みましょう。 | Rescue service! Let's get you all home and dry.

event battle_escape_talk
  hero: にげるが勝ち! 家で休んでから 続きをやろう。 | Run now, be brave later! We'll rest at home, and carry on from here.

event search_err_talk
  hero: 道に迷ったみたいだ。最初からやり直そう。 | I think we've lost the path. Let's start this one again.

event area_select_suspend_throw_casket
  woolsey: <0>の途中です。<br>別の道へ行くと<br>宝箱<1>個を失います。 | You're partway through <0>. Go elsewhere and you lose the chests found there (<1>).

event area_select_main_all_dead
  woolsey: 戦える仲間がいません。休ませるか 入れかえてください。 | Nobody in the party is fit to go. Let them rest, or choose others.

event area_select_under_cost
  woolsey: <0>が足りません。<br>収穫を待つか<br>置き場をふやしましょう。 | There isn't enough food to set out. Wait for a harvest, or build a Larder to hold more.

event other_island_to_other_island
  woolsey: まず家へ。今いる島のエリアを選んで「家に帰る」です。 | Come home first. Click on any area of the island you're on, and choose Go home.

event return_island_check
  woolsey: そろそろ帰りませんか? 畑がさびしがっています。 | Are you coming home soon? The carrots keep asking.

# Items and the party

event not_use_item
  woolsey: <0>は<br>戦闘中に使う物です。 | Save the <0> for a fight. It's no use here.

event use_item
  woolsey: <0>を<br>だれに使いますか? | Who gets the <0>?

event wepon_over
  woolsey: 武器はひとつだけです。仲間一覧で 今の物をはずしてください。 | One weapon each, please. Take the old one off first, under Friends and Roster.

event battle_edit_member_not_remove
  woolsey: 旅先に置いては行けません。帰ってからにしましょう。 | You can't leave anyone behind out here. Wait until you're home.

event battle_edit_member_not_change
  woolsey: ほかの仲間は島で留守番中です。帰ってからにしましょう。 | Nobody can join you out here. Wait until you're home.

event battle_edit_no_sub_member
  woolsey: 加えられる仲間がもういません。 | There's nobody left to add.

event battle_edit_no_main_member
  woolsey: 前の列に1体は必要です。 | Somebody has to stand at the front.

event battle_edit_all_dead
  woolsey: 前の列が全員大ケガです。元気な仲間を入れてください。 | The whole front line is knocked out. Add someone who can stand up.

event battle_edit_last_remove
  woolsey: ひとりで行く気ですか? 1体は連れて行ってください。 | You are not going out there alone. Keep at least one.

# Companions

event capture_talk
  woolsey: ケモノがついて来たそうにしています。 | Somebody would like to come home with you.

event capture_name_change_talk
  woolsey: <0>が仲間に!<br>牧場も用意してあげましょう。 | <0> is one of us! It will need a den of its own.

event capture_limit_over_talk
  woolsey: 仲間は45体までです。だれかと別れないと入れません。 | Forty-five companions is all that the island holds. Somebody would have to leave.

event capture_not_friend
  woolsey: <0>は帰っていきました。<br>元気でね。 | Off goes <0>. Mind how you go!

event enemy_live_house_1
  they: ここ ぼくの? ぜんぶ? | This is mine? All of it?

event enemy_live_house_2
  they: 3回まわってみた。合格。 | I've turned round in it three times. It will do.

event enemy_live_house_3
  they: 屋根がある! 雨が来たら自慢しよう。 | A roof! I can't wait for it to rain.

event enemy_live_house_4
  they: いいにおい。ビスケットをかくすのに ぴったり。 | So many places to hide a biscuit.

event enemy_live_house_5
  they: ただいま。…一度言ってみたかったんだ。 | I'm home. I've always wanted to say that.

event enemy_no_house_1
  they: 木のとなりに牧場がほしいな。ケガが治らないよ…。 | I can't get my strength back without a den. Next to a tree, please.

event enemy_no_house_2
  they: 星はきれいだけど 木のとなりの牧場もいいな。 | The stars are lovely. A den beside a tree would be lovelier.

event enemy_no_house_3
  they: 牧場があれば となりの木で うんと働くのに。 | I'd work ever so hard, if I had a den and a tree beside it.

event master_full
  tansy: 師匠は30体まで。それ以上は話が長くなる。 | Thirty masters is the limit. Any more and the meetings never end.

event is_master
  tansy: 今日から<0>先生じゃ。<br>道場へ案内しなさい。 | From today it is Master <0>. Show it to a dojo.

event equal_master_param
  tansy: その師匠なら もうおるぞ。 | That master is with us already.

event set_dojo
  tansy: <0>が道場へ。<br>となりの牧場で 仕事のある者が通うぞ。 | <0> has taken the dojo. Those next door who have work will come to train.

# Building and research

event rebuild_ok
  they: この家 もっと良くできそう! 見に来て! | This place could be something better. Come and look!

event nature_rebuild
  woolsey: <0>を<br>改築できるようになりました。 | The <0> can be rebuilt now.

event rebuild_start
  they: できあがりが楽しみ! | I can't wait to see it!

event research_result
  tobi: <0>の<br>結果が出たよ。 | The results are in: <0>!

# The fanfare that comes next says it all.
event research_result_true

event research_result_false
  tobi: 木材が少なすぎた…。もう少し足してくれる? | Not enough wood to finish it. Could you put in some more?

event break_research_house
  tobi: 研究所がないと何もできないよ。また建ててね。 | I can't invent without my Lab. Please put it back up.

event create_end_lv_limit_break_event
  tobi: 新しい章を書いたよ。<br>Lv<0>まで育つ! | I've written a new chapter. It goes up to level <0>!

event create_end_meeting_skill_event
  tobi: 音量<0>!<br>みんな もっと早く集まるよ。 | Volume <0>! They'll come running even faster.

event carry_lvup
  tobi: 運搬車に<0>体まで<br>乗れるようになったよ。 | The cart seats <0> now. Snugly.

# Penny's shop

event build_item_shop once
  penny: トルバネル商会 開店! メニューの行動から来てね。貿易への投資で品がふえるわ。 | We're open! Find me under Visit. The more you invest in Trade, the more I'll have.

event shop_first_greeting once
  penny: 買うのも売るのもどうぞ。奥のかじ場では装備をきたえるわ。 | I buy, I sell, and Tongs in the back strengthens gear for medals.

event shop_first_end_talk once
  penny: 買った装備は 仲間につけないと意味ないわよ。 | Gear works best when somebody's wearing it. Just a tip.

event shop_greeting
  penny: いらっしゃい! | What'll it be?

event shop_end_talk
  penny: まいど! | Come again!

event destruct_item_shop
  penny: お店がないわ! 家を建てて もう一度改築してね。 | I seem to have no shop. Give me a hut and rebuild it, would you?

# Fortuna's agency

event build_gacha_shop once
  fortuna: 紹介所のオープンよ。メニューの行動から いらして。 | The Agency is open, darling. You'll find me under Visit.

event gacha_shop_first_greeting once
  fortuna: メダルを払って番号を選ぶだけ。あとは運命よ。 | You pay in medals, you pick a number, and destiny does the rest.

event gacha_first_end_talk once
  fortuna: 遠くを旅するほど すてきなご縁がふえるわ。 | The further you travel, the more interesting the people I can introduce.

event gacha_shop_greeting
  fortuna: 今日は出会いの予感がするわ。 | I have a feeling about today.

event gacha_end_talk
  fortuna: お幸せに! | Be happy, darlings!

event destruct_gacha_shop
  fortuna: 道ばたでは紹介できないわ。家を建てて また改築してね。 | I can't make introductions in a field. Rebuild me a hut, darling.

# Zembo's medals

event build_gold_shop once
  zembo: ﾌﾌﾌ。開店です。メニューの行動からどうぞ。よそにない物ばかりです。 | Heh heh. Open at last. Look for me under Visit. I stock only what others can't.
  zembo: ﾌﾌﾌ。こちらはお礼です。高速モードなど いかがでしょう。 | Heh heh. And this is for the rescue. May I suggest Fast speed? It makes the days fly.
  give money 5500 with money

event gold_shop_greeting
  zembo: ﾌﾌﾌ。いい音のするポケットですね。 | Heh heh. What a musical pocket you have.

event gold_shop_first_end_talk once
  zembo: ﾌﾌﾌ。お金がたまったら またどうぞ。 | Heh heh. Do come back when you're richer.

event gold_shop_end_talk
  zembo: ﾌﾌﾌ。ごひいきに。 | Heh heh. A pleasure.

event destruct_gold_shop
  zembo: ﾌﾌ…店がありません。家を建てて また改築してください。 | Heh. My shop is gone. Kindly give me a hut to rebuild.

event buy_capture_event_group once
  zembo: ﾌﾌﾌ。これでヌシもエサで口説けます。再戦のコースでどうぞ。 | Heh heh. Now even guardians may take your snacks. Most will give you a rematch.

event buy_auto_battle once
  zembo: ﾌﾌﾌ。仲間のメニューから作戦を決めてください。 | Heh heh. Give your orders under Friends, Tactics, and put your feet up.

event buy_take_data
  zembo: ﾌﾌﾌ。大切にお預かりします。 | Heh heh. I shall keep it all very safe.

# Prizes for trophies

event small_prize
  give medals 2 with prize

event fine_prize
  give medals 4 with prize

event grand_prize
  give medals 8 with prize

# So that nobody is stuck with empty stores. The wait outlasts the hour.

event food_parcel
  when hour 6
  when food < 5
  give food 10
  perch: 局から食料の小包です。畑をふやせ とのこと。 | A food parcel from the Office. The note says "plant more fields".
  wait 280

event wood_parcel
  when hour 7
  when wood < 3
  give wood 10
  perch: 流木をひろったので置いていきます。 | I found some driftwood on my round. You look as if you could use it.
  wait 280

# The Tropical Times

event elements_article once
  when after wood_cleared
  when hour 12
  quill: 記者のクイルです。役に立つ記事も たまには書きます。 | Quill, Tropical Times. Now and then we print something useful. Here's one.
  news elements

event bait_article once
  when after harbour_cleared
  when hour 12
  news bait

event night_article once
  when after brook_cleared
  when hour 21
  news night

event year_two once
  when year 2
  when month 4
  news year_two

event year_three once
  when year 3
  when month 4
  news year_three

event year_four once
  when year 4
  when month 4
  news year_four

event year_five once
  when year 5
  when month 4
  news year_five
