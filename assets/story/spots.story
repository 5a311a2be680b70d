# What stands on any course.

spot filler
  shows nothing

spot ambush
  shows nothing
  fight

spot rustle
  shows mystery
  feel question
  wait 10
  stir up a fight

spot cave
  shows cave
  feel glasses
  wait 15
  fight

spot forage
  shows mystery
  feel question
  wait 10
  forage

spot chest
  shows chest 0
  feel heart
  open chest

spot crate
  shows crate 0
  open chest

# Without the tool, the call tells Tobi what to invent.

spot rock
  shows rock
  needs strong hammer
  smash
  wear hammer 1
else
  feel cross
  wait 15
  call break_stone_add_talk
  go round

spot tree
  shows tree
  needs strong hatchet
  chop
  wear hatchet 1
else
  feel cross
  wait 15
  call break_wood_add_talk
  go round

spot grass
  shows grass
  needs strong sickle
  mow
  wear sickle 1
else
  feel cross
  wait 15
  call break_glass_add_talk
  go round

spot mound
  shows mound
  needs strong shovel
  dig
  wear shovel 1
else
  feel question
  wait 15
  call shovel_add_talk
  walk past

spot camp
  shows camp
  needs tent
  sleep
  wear tent 1
else
  feel question
  wait 15
  call heal_spot_add_talk
  walk past

spot sprout
  shows sprout
  needs watering_can
  offer to grow
  wear watering_can 1
else
  feel question
  wait 15
  call grow_add_talk
  walk past

event break_stone_add_talk
event break_wood_add_talk
event break_glass_add_talk
event shovel_add_talk
event heal_spot_add_talk
event grow_add_talk

event break_stone_tobiran once
  tobi: 岩をよけて歩いたの? <co=0050C8>ハンマー</co>を研究しようよ。 | You walked all the way round that rock? Let me research a <co=0050C8>Hammer</co>.
  open research hammer

event break_wood_tobiran once
  tobi: じゃまな木は 木材だと思えばいい。<co=0050C8>オノ</co>を研究しよう。 | A tree in the way is just wood that hasn't been told. I'll research a <co=0050C8>Hatchet</co>.
  open research hatchet

event break_glass_tobiran once
  tobi: あのしげみ 何かありそう。<co=0050C8>カマ</co>を研究できるよ。 | I bet there's something in that thicket. We could research a <co=0050C8>Sickle</co>.
  open research sickle

event shovel_tobiran once
  tobi: 何かうまってた! <co=0050C8>スコップ</co>を研究させて! | Something was buried there, and you just left it? Please let me research a <co=0050C8>Shovel</co>.
  open research shovel

event heal_spot_tobiran once
  tobi: 昼寝にいい場所だね。<co=0050C8>テント</co>があれば回復できるよ。 | Nice spot for a nap. With a <co=0050C8>Tent</co> you could heal there. Come and see me at the Lab.
  open research tent

event grow_tobiran once
  tobi: ふしぎな芽だ。<co=0050C8>ジョウロ</co>で育てたらどうなるんだろう。 | What an odd sprout. I wonder what a <co=0050C8>Watering Can</co> would do to it.
  open research watering_can

# The guardians, met again as friends. With Zembo's permit they can be won over.

spot again_thistusk
  shows nothing
  shows monster thistusk 24
  thistusk: なでに来たのか? まず一勝負だ! | Come to pat me? Best of one, first!
  fight thistusk
  drive off 1

spot again_anchorus
  shows nothing
  shows monster anchorus 24
  anchorus: 漁の前の準備運動だ。つきあえ。 | I need to warm up before the fleet goes out. You'll do.
  fight anchorus
  drive off 1

spot again_cairnox
  shows nothing
  shows monster cairnox 24
  cairnox: また眠くなってきた。起こしてくれ。 | I feel another nap coming on. Stop me.
  fight cairnox
  drive off 1

spot again_orchantis
  shows nothing
  shows monster orchantis 24
  orchantis: アンコールね。よくってよ。 | An encore? Well, if you insist.
  fight orchantis
  drive off 1

spot again_sphinxpress
  shows nothing
  shows monster sphinxpress 24
  sphinxpress: 問題。今度はどっちが勝つ? | A riddle. Who wins this time?
  fight sphinxpress
  drive off 1

spot again_elderoot
  shows nothing
  shows monster elderoot 24
  elderoot: 隠者に3連敗じゃ。うさ晴らしをさせろ。 | The hermit has taken my queen again. I need to hit something.
  fight elderoot
  drive off 1

spot again_galehorn
  shows nothing
  shows monster galehorn 24
  galehorn: 吹かないと 羽がなまる。 | My wings grow stiff without a gale to blow.
  fight galehorn
  drive off 1

spot again_maelwyrm
  shows nothing
  shows monster maelwyrm 24
  maelwyrm: 船はだめでも きみとなら遊んでいい? | I'm not allowed the boat. May I play with you?
  fight maelwyrm
  drive off 1

spot again_kilnodon
  shows nothing
  shows monster kilnodon 24
  kilnodon: 火を落とすと 体が冷えていかん。 | I get chilly with the kiln off. Stoke me up!
  fight kilnodon
  drive off 1

spot again_brumewhale
  shows nothing
  shows monster brumewhale 24
  brumewhale: また来た! ほんとにまた来た! | You came back! You really did!
  fight brumewhale
  drive off 1
