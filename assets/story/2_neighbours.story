# The five inhabited islands. Each has a wish, a guardian in its way, and things to invest in.

# Cockle Cay

event cockle_arrival once
  when on cockle
  wait 40
  marina: 船だ! …イカダだけど。3年ぶりのお客さんよ! | A ship! Well, a raft. Our first visitor in three years!
  marina: 港長のマリナよ。もう一度 船を海に出したいの。手をかして。 | I'm Marina. All I want is to see my boats at sea again. Will you help me get the harbour back?
  reveal cockle_harbour

event harbour_cleared once
  when cleared cockle_harbour
  marina: これで客船が出せる。みんな よその島が見たくてたまらないの。 | Now the ferry can sail. Everyone here is dying to see any island but this one.
  new guest cockle with new_guest
  start ship cockle
  woolsey: お客さんが来ます! 帰ったら船着き場の近くに<co=0050C8>店</co>を建てましょう。 | Guests are coming! When you're home, build a few <co=0050C8>shops</co> near the wharf.
  give building fruit_stall 1 with new_sight
  give building juice_bar 1 with new_sight
  give money 200 with money
  marina: この先のカニは手ごわいわよ。船の台所から持っていって。 | The crabs further on mean business. Here, the galley can spare these.
  give gear ladle 2 with gifts
  give gear lunch_box 2 with gifts
  open investment cockle people
  open investment cockle trade
  open investment cockle wealth
  open research tourism
  news first_ship
  reveal tide_pools

spot rescue_finn once
  shows monster clampion 0
  shows captive finn 24
  feel surprise
  finn: 砂の城をふんだ罪で 終身刑なんだ。 | I trod on a sandcastle and got a life sentence.
  fight finn_captors
  drive off 0
  untie
  finn: この島にはいづらいな。きみの島に つり堀はある? | I'd better leave the country. Has your island anywhere to fish?
  achieve
  rescue finn with new_resident

event pools_cleared once
  when cleared tide_pools
  open research fishing
  message new_research
  reveal coconut_grove
  perch: 速達です。<br><island>の丘で<br>行商人が消えました。 | Express for you! A pedlar has gone missing back on <island>.
  reveal foxglove_hill

spot rescue_basil once
  shows monster coconk 0
  shows captive basil 22
  feel surprise
  basil: 食材に負けた…。しかも判定で。 | Beaten by an ingredient. On points!
  fight basil_captors
  drive off 0
  untie
  basil: パンなら殴り返さない。小麦畑のそばの家で パン屋をやりたいな。 | Bread doesn't hit back. Give me a cottage by a wheat field and I'll open a bakery.
  achieve
  rescue basil with new_resident

event grove_cleared once
  when cleared coconut_grove
  give gear baguette 1 with gift
  open research lunch_basket
  reveal anchor_reef

spot guardian_anchorus once
  shows nothing
  shows monster anchorus 24
  feel surprise
  anchorus: 船は通さん。霧で迷ったら 帰ってこんじゃないか。 | No boats. If they go out in that fog they won't come back, and then who would I watch?
  fight anchorus
  anchorus: これだけ強けりゃ迷子も連れ帰れるな。よし 通れ。 | Hmph. If they do get lost, I suppose you could fetch them. Go on, then.
  drive off 1
  achieve

event reef_cleared once
  when cleared anchor_reef
  marina: 見て 全部の船が出ていく! …泣いてないわ。潮風よ。 | Look at them go, every one! I'm not crying. It's spray.
  give building dinghy 2 with gifts
  news fleet
  raise fern
  grow pebble_brook 3
  open course walrus_rock
  open course thistle_patch

event cockle_side_path once
  marina: 潮だまりの奥の 隠し入り江から 宝石商が もどらないの。 | There's a smugglers' cove behind the tide pools. A jeweller went for a look, and he isn't back.
  open course smugglers_cove
  message new_course

spot cove_treasure once
  shows chest 0
  achieve
  find item pocket_book

event cockle_achieved once
  marina: もう地元の人ね。うちの支店を出させて。 | You're a local now. Take a branch of our gift shop, and these for outside it.
  give building souvenir_shop 1 with gift
  give building parasol 2 with gifts

event cockle_people
  new guest cockle with new_guest

event cockle_wealth
  longer visits cockle
  message longer_visits

event cockle_road once
  start car cockle

event car_road_open_ok once
  they: 開通! これで船酔いする人も行けるわ。 | It's open! Now even the seasick can visit you.
  message road_open
  news causeway

event cockle_bus once
  better car cockle with better_car

# Fernwhistle

event fern_arrival once
  when on fern
  wait 40
  bracken: 動かないで! …失礼 新種かと。植物学者のブラッケンです。 | Don't move! Oh. Sorry, I took you for a new species. Bracken, botanist.
  bracken: まぼろしのランが咲くのを30年待っています。奥まで道をひらいてください。 | I have waited thirty years to see the great orchid bloom. If only I could get to it.
  reveal fern_landing

spot rescue_zembo once
  shows monster peelthon 0
  shows captive zembo 24
  feel surprise
  zembo: ﾌﾌﾌ。金色だったので つい手が出ました。 | Heh heh. It was golden, so naturally I picked it up.
  fight zembo_captors
  drive off 0
  untie
  zembo: ﾌﾌﾌ。家をくだされば 店を開いて 時間を 速める品も売りますよ。 | Heh heh. I pay my debts. Give me a hut to rebuild as my shop. I sell rarities: faster time, for one.
  achieve
  rescue zembo with new_resident

event landing_cleared once
  when cleared fern_landing
  bracken: 船着き場が出てきました。みんな 草のない景色を見たがっています。 | So that's where the jetty was. People here would pay good money to see something that isn't green.
  new guest fern with new_guest
  start ship fern
  open investment fern people
  open investment fern trade
  open investment fern wealth
  open research farmyard
  open research medicine
  message new_research
  marina: 昔は海の上に道があったの。 ハマグリ島の<co=0050C8>交通</co>に 投資してくれたら直せるわ。 | There used to be a road across the sea. Invest in <co=0050C8>Links</co> on Cockle Cay and we'll mend it.
  open investment cockle travel
  reveal lily_marsh

spot rescue_poppy once
  shows monster snapdrake 0
  shows captive poppy 24
  feel surprise
  poppy: この子 水をやったら火をふいたの! | I watered it and it breathed fire at me! Is that too much water, or too little?
  fight poppy_captors
  drive off 0
  untie
  poppy: かまない花を育てたいな。あなたの島で働かせて。 | I'd like to grow flowers that don't bite. May I come with you?
  achieve
  rescue poppy with new_resident

event marsh_cleared once
  when cleared lily_marsh
  give building garden 1 with new_ornament
  tobi: 博士の観察ノートがすごい! Lv20の壁をこえられそう。 | Dr Bracken lent me her notes. I think I can get companions past level 20!
  open research training_book
  reveal drum_canopy

event canopy_cleared once
  when cleared drum_canopy
  bracken: 8時間ねむれました。お礼に 花を寝かせる鈴を。 | Eight hours' sleep! Take this bell. I use it on the man-eating ones.
  give gear lullaby_bell 1 with gift
  open research megaphone
  reveal orchid_glade

event fern_sky_open once
  when cleared orchid_glade
  when after cockle_road
  zephyr: 飛行士のゼファーだ。シダブエ島の<co=0050C8>交通</co>に投資すれば 空の便を出すよ。 | Zephyr, pilot. Invest in <co=0050C8>Links</co> on Fernwhistle and I'll bring you guests by air.
  open investment fern travel

spot guardian_orchantis once
  shows nothing
  shows monster orchantis 24
  feel surprise
  orchantis: 客席がからっぽで だれが咲くものですか。 | Bloom? To an empty house? I think not.
  fight orchantis
  orchantis: まあ なんて熱い視線。いいわ ごらんなさい! | Such close attention! Oh, very well. Behold!
  drive off 1
  achieve
  call way_to_dunebell

event way_to_dunebell once
  marina: 海の道を車で行けば 霧のむこうの島も 見つかるはずよ。 | With cars running from Cockle Cay, the next island can't stay hidden for long.

event glade_cleared once
  when cleared orchid_glade
  when after cockle_road
  bracken: 咲いています…。見とれて ノートを取り忘れました。初めてです。 | It is in bloom, and I keep forgetting to take notes. That has never happened before.
  give building petting_zoo 1 with gift
  news orchid
  raise dune
  raise arena
  open course encore

event fern_side_path once
  bracken: 沼の奥で何か光ります。私は長ぐつを使いきりました。 | Something glows at the far end of the marsh. I would go myself, but I've run out of boots.
  open course firefly_pool
  message new_course

spot pool_treasure once
  shows chest 0
  achieve
  find gear first_aid_kit

event fern_achieved once
  bracken: 新種のコケに あなたの名前をつけました。苗木もどうぞ。 | I have named a moss after you. In case that isn't enough, here is a tree.
  give building blossom_tree 1 with new_ornament

event fern_people
  new guest fern with new_guest

event fern_wealth
  longer visits fern
  message longer_visits

event fern_balloon once
  start aircraft fern with air_route

event fern_helicopter once
  better aircraft fern with helicopter
  zephyr: 船着き場にも降りられるけど 店の近くにこれがあると助かる。 | I can land on the wharf, but the gulls complain. Put this near your shops.
  give building heliport 1 with gift

# Dunebell

event dune_arrival once
  when on dune
  wait 40
  ochre: 駅長のオーカーであります。次の列車は3年おくれであります。 | Ochre, stationmaster. The next train is running three years late. We apologise for the delay.
  ochre: 1本でいい。定刻に着く列車を見たいのであります。 | Just once, I should like to see one arrive on time.
  reveal dune_halt

spot rescue_mallet once
  shows monster pricklepup 0
  shows captive mallet 22
  feel surprise
  mallet: なつかれちまった。いてて。うれしいけど いてて。 | They've taken a liking to me. Ow. Good dog. Ow.
  fight mallet_captors
  drive off 0
  untie
  mallet: 大工のマレットだ。クギのほうが まだやさしいや。 | Mallet, carpenter. I'll be glad to get back to something soft, like nails.
  achieve
  rescue mallet with new_resident

event halt_cleared once
  when cleared dune_halt
  ochre: 当面は船で振替輸送をいたします。 | Until further notice, a replacement boat service will operate.
  new guest dune with new_guest
  start ship dune
  open investment dune people
  open investment dune trade
  open investment dune wealth
  open research recycling_bin
  message new_research
  reveal mirage_oasis

spot rescue_clover once
  shows monster rugray 0
  shows captive clover 24
  feel surprise
  clover: 泉のそばに畑を作ったら 泉ごと逃げられたの! | I planted a field by the oasis, and the oasis wandered off!
  fight clover_captors
  drive off 0
  untie
  clover: あなたの島は動かない? じゃあ行く! | Does your island stay where it is? Then I'm coming.
  achieve
  rescue clover with new_resident

event oasis_cleared once
  when cleared mirage_oasis
  tobi: 駅の手おし車を見て思いついた。仲間をもっと連れて行けるよ。 | That luggage trolley has given me an idea. You could take more companions along!
  open research cart
  reveal magnet_canyon
  clover: 泉に乗ってたとき 西に大きな森が見えたよ。 | While I was riding the oasis I saw a huge forest, out to the west.
  raise wild

event canyon_cleared once
  when cleared magnet_canyon
  ochre: レールがあまりました。<co=0050C8>交通</co>に投資いただければ そちらまで延ばします。 | We have rails to spare. Invest in our <co=0050C8>Links</co> and I'll lay them to your door.
  open investment dune travel
  give gear rubber_boots 2 with gifts
  reveal sphinx_tunnel

spot guardian_sphinxpress once
  shows nothing
  shows monster sphinxpress 24
  feel surprise
  sphinxpress: 問題。来るとうれしく 行くとさびしいものは? | A riddle. What gladdens when it comes, and saddens when it goes?
  hero: 列車? | A train?
  sphinxpress: 正解だ。だから行かせないのだ! | Correct. So you see why I can't let it go!
  fight sphinxpress
  sphinxpress: …行かせれば また来る? それは難問だな。 | If I let it go, it comes again? Now that IS a riddle.
  drive off 1
  achieve
  call way_to_frostkettle

event way_to_frostkettle once
  ochre: わが鉄道の行く先には 次の島が必ず見えるのであります。 | Wherever our railway reaches, the next island comes into view. It always does.

spot balloon_chest once
  shows chest 0
  find research balloon

event get_balloon_research once
  tobi: <co=0050C8>気球</co>の設計図だ! すぐ研究所に持ってきて! | Plans for a <co=0050C8>balloon</co>! Bring them to the Lab! Run!

event balloon_built once
  tobi: 出発のとき 気球も選べるよ。雲の上は寒いから気をつけて。 | You can choose the balloon when you set out. It's quicker over long distances, and I'm nearly sure about the landing.
  news balloon

event tunnel_cleared once
  when cleared sphinx_tunnel
  when after dune_railway
  ochre: 8時15分 着。…時計がにじんで読めません。 | Arriving, 8.15. On the dot. Excuse me, my watch has gone blurry.
  give building carousel 1 with gift
  news on_time
  chart frost
  raise frost
  open course night_train

event dune_side_path once
  ochre: 泉の先に うもれた支線があります。忘れ物もそのままです。 | There is a siding under the sand beyond the oasis. The lost property is still aboard.
  open course buried_siding
  message new_course

spot siding_treasure once
  shows chest 0
  achieve
  find gear winged_boots

event dune_achieved once
  ochre: 毎度のご利用に感謝し 駅前ホテルを進呈いたします。 | For loyal custom, you receive one station hotel.
  give building hotel 1 with gift

event dune_people
  new guest dune with new_guest

event dune_wealth
  longer visits dune
  message longer_visits

event dune_railway once
  start train dune

event train_road_open_ok once
  they: 次は <island>。<br>終点であります! | Next stop, <island>! All change!
  message railway_open
  news railway

event dune_express once
  better train dune with better_train

# Frostkettle

event frost_arrival once
  when on frost
  wait 40
  rime: おやまあ こんな吹雪に。湯屋のライムだよ。 | Out in this weather, dear? And no hat. I'm Rime. I keep the baths.
  rime: 毎日わかして待ってるんだがね。満員の湯をもう一度見たいねえ。 | I heat them every day, just in case. I would so like to see them full again.
  reveal frost_quay

event quay_cleared once
  when cleared frost_quay
  rime: 船が出せるね。みんな 上着をぬげる島へ行きたいとさ。 | The boat can leave now. They all want to go somewhere they can take their coats off.
  new guest frost with new_guest
  start ship frost
  open investment frost people
  open investment frost trade
  open investment frost wealth
  reveal mitten_slope

event slope_cleared once
  when cleared mitten_slope
  rime: 手ぶくろが200枚もどったよ。お礼に 首に巻くのをお持ち。 | Two hundred mittens, home safe. Here, these are for the owl's wind. Wrap up.
  give gear muffler 3 with gifts
  tobi: 波止場のペンギンを思い出した。家もすべらせればいいんだ。 | I keep thinking of the penguins on the quay. Why shouldn't a house slide?
  open research rollers
  reveal steam_caves

event caves_cleared once
  when cleared steam_caves
  rime: いい湯がもどった。ひとつ持ってお帰り。こぼさないようにね。 | The water's hot again. Take a spring home with you, dear. Mind you don't spill it.
  give building hot_spring 1 with gift
  reveal storm_eyrie

event frost_sky_open once
  when cleared steam_caves
  when after cockle_road
  zephyr: ユゲユキ島の湯気なら 気球がよく上がる。<co=0050C8>交通</co>に投資を。 | All that steam on Frostkettle would lift a balloon nicely. Its <co=0050C8>Links</co> are open to investors.
  open investment frost travel

spot guardian_galehorn once
  shows nothing
  shows monster galehorn 24
  feel surprise
  galehorn: じゃまをするな。あの霧を吹き飛ばしているのだ。3年間。 | Do not interrupt. I am blowing that fog away. I have nearly got the knack.
  fight galehorn
  galehorn: 吹いても吹いても わいてくる。あれは だれかのため息だ。 | It is no use. However hard I blow, more comes. That is no weather. That is somebody sighing.
  drive off 1
  achieve
  call way_to_emberpeak

event way_to_emberpeak once
  zephyr: ユゲユキ島の気球からなら 次の島も すぐ見つかるよ。 | With balloons flying from Frostkettle, I'll soon spot the next island from the air.

event eyrie_cleared once
  when cleared storm_eyrie
  when after frost_balloon
  rime: 満員だよ! あたしの入る場所もない。うれしいねえ。 | Full to the brim! There isn't even room for me. Isn't it lovely?
  give building aquarium 1 with gift
  news baths
  raise pirates
  chart ember
  raise ember
  open course owl_perch

event frost_side_path once
  rime: 坂の上は 夜に空が光るんだよ。落とし物もよく見える。 | The sky lights up beyond the slope, dear. It's very good for finding things.
  open course aurora_field
  message new_course

spot aurora_treasure once
  shows chest 0
  achieve
  find gear heart_locket

event frost_achieved once
  rime: 孫が一人ふえた気分だよ。ほら 豆をお食べ。 | It's like having another grandchild. Have you eaten? Have some beans.
  give item giant_bean 2 with gifts

event frost_people
  new guest frost with new_guest

event frost_wealth
  longer visits frost
  message longer_visits

event frost_balloon once
  start aircraft frost with air_route

event frost_helicopter once
  better aircraft frost with helicopter

# Emberpeak

event ember_arrival once
  when on ember
  wait 40
  cinder: 火気厳禁! …火山で言うのも何だけど。花火師のヒバナだ。 | No naked flames! I know, it's a volcano. I'm Cinder. I do the festival fireworks.
  cinder: 3年分の花火がある。あとは晴れた夜空さえあればね。 | I've three years' worth saved up. All I need is one clear night.
  reveal ember_jetty

event jetty_cleared once
  when cleared ember_jetty
  cinder: この島の連中は金持ちだよ。灰のふらない所で使いたいのさ。 | Folk here are rich, you know. They'd love to spend it somewhere their washing stays white.
  new guest ember with new_guest
  start ship ember
  open investment ember people
  open investment ember trade
  open investment ember wealth
  reveal rocket_field

event rockets_cleared once
  when cleared rocket_field
  cinder: 発射台がもどった。火口へ行くなら これをつけな。 | Launch stands, check. If you're going further up, you'll want these.
  give gear oven_mitt 3 with gifts
  cinder: 見物席の観覧車 1台あまっちまった。持ってきな。 | And we built one big wheel too many for the spectators. Take it.
  give building ferris_wheel 1 with gift
  reveal geyser_steps

event geysers_cleared once
  when cleared geyser_steps
  tobi: 花火を背負ったネズミを見て 思いついちゃった。 | I saw a hedgehog with a rocket on its back, and I've had my best idea ever.
  open research flying_suit
  reveal kiln_crater

event suit_built once
  tobi: 飛べたでしょ? 止まり方は これから研究するよ。 | One flying suit! Choose it when you set out. I'll research stopping next.

event ember_sky_open once
  when cleared geyser_steps
  when after cockle_road
  zephyr: ヒノコ島の<co=0050C8>交通</co>もひらいた。あそこの客は何にでも乗るよ。 | Emberpeak's <co=0050C8>Links</co> are open too. Those people will fly in anything. Or nothing.
  open investment ember travel

spot guardian_kilnodon once
  shows nothing
  shows monster kilnodon 24
  feel surprise
  kilnodon: 祭りのランタンを焼いておる。9万個。まだ足りん! | I am firing lanterns for the festival. Ninety thousand so far. It is not enough!
  fight kilnodon
  kilnodon: 足りないのは ランタンではなかったか。 | So it was never lanterns we were short of.
  drive off 1
  achieve
  call way_to_the_cape

event way_to_the_cape once
  zephyr: ヒノコ島の気球からなら 霧の出どころも 見えるはずだ。 | From Emberpeak's balloons, we'll soon see where this fog comes from.

event crater_cleared once
  when cleared kiln_crater
  when after ember_balloon
  cinder: 晴れた! ためし打ちだ。…ねえ あの霧 あんたの島から出てない? | Stars! Let's send one up. Ooh. Hang on, is that fog coming from YOUR island?
  give item hot_pot 3 with gifts
  news fireworks
  woolsey: 北の岬です。祭りのランタンを流した場所…。行きましょう。 | It's the cape, where we used to float the last lantern of the festival. Come home, <name>.
  reveal lantern_cape
  open course second_firing

event ember_side_path once
  cinder: 原っぱの穴は あたしのせいじゃないよ。星が落ちたんだ。 | That big hole in the field wasn't me, for once. A star fell in it.
  open course meteor_pit
  message new_course

spot pit_treasure once
  shows chest 0
  achieve
  find gear meteor_club

event ember_achieved once
  cinder: 火の粉をあびても平気な布さ。あんたに似合うよ。 | I wear this when I light the big ones. The holes have come out rather pretty.
  give gear star_cloak 1 with gift

event ember_people
  new guest ember with new_guest

event ember_wealth
  longer visits ember
  message longer_visits

event ember_balloon once
  start aircraft ember with air_route

event ember_helicopter once
  better aircraft ember with helicopter

event ember_suit once
  better aircraft ember with flying_guests

# Trade with any island stocks Penny's shop.

event more_gear
  stock gear
  message more_gear

event more_items
  stock items
  message more_items

event more_buildings
  stock buildings
  message more_buildings

event island_cleared
  woolsey: 島のエリアをすべて制覇! 局から特別手当です。 | That's every area on the island! The Office sends its compliments, and these.
  give medals 5 with medals

# Tobi's late work. Each has an event of its own, so that a save which is past the deed gets it too.

event architecture_open once
  when after quay_cleared
  open research architecture
  message new_research

event landmarks_open once
  when after caves_cleared
  open research landmarks
  message new_research

event forge_open once
  when after jetty_cleared
  tobi: この山の熱なら 何でもとかせる! 新しい<co=0050C8>鍛冶</co>の研究だ! | With this heat I could melt anything! May I have a <co=0050C8>Forge</co>? A small one?
  open research forge

event festival_open once
  when after crater_cleared
  open research festival
  message new_research
