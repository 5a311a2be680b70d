# The places that the story can do without: the forest, the pirates and the arena.

# Tanglewood

event wild_arrival once
  when on wild
  wait 40
  burl: ここは無人島だ。わしは数に入れるな。 | This island is uninhabited. I don't count.
  burl: ひとりが好きなんだ。…もう帰るのか? 奥も見ていけ。 | I like being alone. What, leaving already? You haven't seen the woods.
  reveal tangle_edge

spot rescue_rowan once
  shows monster hivebear 0
  shows captive rowan 24
  feel surprise
  rowan: ひげにハチミツがついてただけなんだ! | I only had a bit of honey in my beard!
  fight rowan_captors
  drive off 0
  untie
  rowan: ここの木は切ると文句を言う。無口な木のある島へ行きたい。 | The trees here answer back. Take me somewhere they don't.
  achieve
  rescue rowan with new_resident

event edge_cleared once
  when cleared tangle_edge
  burl: 静かになった。静かすぎる。これは焼きすぎただけだ。 | Peace at last. Bit too much of it. I happen to have baked too many of these.
  give item honey_cake 3 with gifts
  reveal honey_hollow

event hollow_cleared once
  when cleared honey_hollow
  burl: 礼は言わん。豆は落としただけだ。 | I'm not thanking you. I dropped those beans by accident.
  give item heart_bean 3 with gifts
  reveal elder_grove

spot guardian_elderoot once
  shows nothing
  shows monster elderoot 24
  feel surprise
  elderoot: 客か! では わしが種だったころの話から…逃げるな! | A listener! I shall begin with when I was a seed. Come back here!
  fight elderoot
  elderoot: あの隠者なら ひまそうだと? ほう…。 | The hermit has time on his hands, you say? Has he, now.
  drive off 1
  achieve

event elder_cleared once
  when cleared elder_grove
  burl: 木が毎日しゃべりに来る。めいわくだ。…これは木からだ。 | That tree comes round every day now. Never stops talking. Best friend I ever had. It sent this.
  give gear myrtle_wreath 1 with gift
  open course chess_day

event wild_side_path once
  burl: 谷の奥にわしの庭がある。入るなよ。かぎは石の下だ。 | My garden's past the hollow. Keep out. The key is under the stone.
  open course sprout_garden
  message new_course

spot garden_treasure once
  shows chest 0
  achieve
  find gear scholar_cap

event wild_achieved once
  burl: 来すぎだ。…次はいつ来る。 | You come here far too often. When's the next time?
  give item golden_biscuit 2 with gifts

# The Soggy Biscuit

event pirates_arrival once
  when on pirates
  wait 40
  crumb: 手をあげろ! 有り金と…できれば陸の方角をよこせ! | Hands up! Your money, and if it's no trouble, directions to any land at all!
  pickle: 海図では ここは山の上のはずなんですが。 | According to my chart, Captain, we are halfway up a mountain.
  reveal biscuit_deck

talk parrot_challenge
  they: 野郎ども やっちまえ! クラッカーよこせ! | All hands! Repel boarders! Who's a pretty captain?

spot rescue_skipper once
  shows monster pegparrot 0
  shows captive skipper 22
  feel surprise
  skipper: 海図がさかさまだと言ったら しばられた。 | All I said was that their chart is upside down.
  fight skipper_captors
  drive off 0
  untie
  skipper: 海はもう十分だ。池で釣りがしたい。 | Fifty years at sea is enough. I should like a pond.
  achieve
  rescue skipper with new_resident

event deck_cleared once
  when cleared biscuit_deck
  pickle: 海図を直しました。でも船は まだ同じ所を回っています。 | I've turned the chart round, but we're still going in circles. And the floor is giggling.
  reveal biscuit_hold

spot guardian_maelwyrm once
  shows nothing
  shows monster maelwyrm 24
  feel surprise
  maelwyrm: ぼくのおもちゃだぞ! 霧の中で これしか見つからなかったんだ! | It's MY boat! It's the only one I could find in the fog!
  fight maelwyrm
  maelwyrm: 中に人がいたの? …ごめんなさい。 | There were people in it? Oh. Sorry.
  drive off 1
  achieve

event hold_cleared once
  when cleared biscuit_hold
  crumb: 陸だ! 海賊はやめだ。宝も帽子も持っていけ! | Land! I'm giving up piracy, it's all boats. Take the treasure. Take the hat!
  give money 20000 with money
  give gear pirate_hat 1 with gift
  news pirates
  open course treasure_room

event pirates_achieved once
  pickle: なくした剣が出てきました。どうせ またなくすので どうぞ。 | You've found everything I ever lost on this ship. Keep the sword, I'd only lose it again.
  give gear cutlass 1 with gift

# Laurel Rock

event arena_arrival once
  when on arena
  wait 40
  bravo: 満場の! …お客ゼロのみなさま! 挑戦者の入場です! | Ladies and gentlemen! Or, failing that, seats! We have a challenger!
  bravo: いい試合をすれば客はもどる。4つの杯が あなたを待っています! | Give me a good fight and the crowds will come back. Four cups await!
  reveal bronze_cup

talk bronze_bell
  bravo: 決勝戦! 特別ゲストは カモメ浜のあの方! | The final! With a special guest, all the way from Gull Beach!

talk silver_bell
  bravo: 合わせて40トン! 床が心配です! | Forty tons between them! I fear for the floor!

talk beetle_concedes
  champeetle: いい角だった。角はないようだが。 | Fine horns, challenger. For someone with no horns.

talk kangaroo_concedes
  gongaroo: 最後のゴングは きみが鳴らしな。 | Go on, kid. You ring the last one.

spot bronze_final
  shows nothing
  shows monster thistusk 24
  fight bronze_final
  drive off 1
  pocket money 1500

spot silver_final
  shows nothing
  shows monster anchorus 24
  fight silver_final
  drive off 1
  pocket money 4000

spot gold_final
  shows nothing
  shows monster champeetle 24
  fight champeetle
  drive off 1
  pocket money 9000

spot laurel_final
  shows nothing
  shows monster gongaroo 24
  fight gongaroo
  drive off 1
  pocket medals 5

event bronze_won once
  when cleared bronze_cup
  bravo: 優勝! 賞品は 会場のそうじにも使えるこちら! | The winner! And the prize, which you may also use on the stands, is this!
  give gear broom 1 with gift

event silver_open once
  when after bronze_won
  when cleared high_pasture
  reveal silver_cup

event silver_won once
  when cleared silver_cup
  bravo: 拍手が聞こえますか! 私以外の拍手です! | Do you hear that? Applause! And it isn't me!
  give item pocket_book 2 with gifts
  reveal gold_cup

event gold_won once
  when cleared gold_cup
  give gear champion_belt 1 with gift
  news champion
  bravo: おや この音は…引退した伝説が 黙っていません! | But what's that gong? The legend has come out of retirement!
  reveal laurel_cup

event laurel_won once
  when cleared laurel_cup
  bravo: 満員…満員です…。本当にありがとう…。 | A full house. A full house! I'm told I am whispering. Thank you.
  give gear great_gong 1 with gift

event arena_achieved once
  bravo: 最多出場賞! 入口にあなたの像…の代わりにカブを! | For most appearances, a statue! The sculptor only does radishes!
  give building statue 2 with gifts
