"""Residents and guests, by the names that the tables use."""

from people import clothes as c, faces as f, hair as h, hats, trinkets
from people.figure import BROWN, STOUT, TANNED, Person

RESIDENTS = {
    "hero": Person(c.SHIRT("red", "blue", "gold"), [h.TOUSLED("wood")]),
    "barley": Person(
        c.DUNGAREES("cream", "blue", "gold"), [h.SHORT("wood"), hats.STRAW_HAT("gold", "red")]
    ),
    "hazel": Person(c.CHECKS("leaf", "wood", "gold"), [f.LASHES, h.PLAIT("orange", "leaf")]),
    "finn": Person(
        c.STRIPES("snow", "teal", "blue"), [h.TOUSLED("coal"), trinkets.BANDANA("red")], TANNED
    ),
    "penny": Person(
        c.PINAFORE("cream", "cream", "blue"), [f.LASHES, h.LONG("gold"), trinkets.BOW("red")]
    ),
    "fortuna": Person(c.DRESS("violet", "violet", "gold"), [f.LASHES, h.BUNS("pink", "gold")]),
    "zembo": Person(
        c.ROBE("teal", "violet", "gold"),
        [f.THIN_MOUSTACHE("coal"), h.SHORT("coal"), hats.TURBAN("violet", "gold"), f.MONOCLE],
    ),
    "poppy": Person(
        c.PINAFORE("orange", "orange", "leaf"),
        [f.LASHES, h.BOB("coal"), trinkets.FLOWER("gold", "red")],
    ),
    "basil": Person(
        c.UNIFORM("snow", "coal", "red"),
        [f.MOUSTACHE("wood"), h.SHORT("wood"), hats.CHEFS_HAT("snow")],
        build=STOUT,
    ),
    "mallet": Person(
        c.WRAP("blue", "stone", "sand"), [h.SHORT("coal"), trinkets.HEADBAND("snow")], TANNED
    ),
    "flint": Person(
        c.DUNGAREES("stone", "orange", "coal"),
        [f.SOOT, h.SHORT("coal"), hats.LAMP_HELMET("gold", "snow")],
        build=STOUT,
    ),
    "clover": Person(
        c.DUNGAREES("pink", "teal", "gold"),
        [f.FRECKLES, h.PIGTAILS("orange", "leaf"), trinkets.KERCHIEF("leaf")],
    ),
    "rowan": Person(
        c.CHECKS("blue", "wood", "gold"),
        [h.SHORT("orange"), f.BEARD("orange", "red"), hats.WOOL_CAP("teal")],
        build=STOUT,
    ),
    "skipper": Person(
        c.COAT("blue", "coal", "gold"),
        [h.SHORT("stone"), f.BEARD("snow", "red"), hats.PEAKED_CAP("snow", "blue", "gold")],
        TANNED,
    ),
    "smith": Person(
        c.APRON("stone", "coal", "wood"), [h.BALD("coal"), f.MOUSTACHE("coal")], TANNED, STOUT
    ),
}

GUESTS = {
    "sailor": Person(
        c.STRIPES("snow", "snow", "red"), [h.SHORT("gold"), hats.SAILORS_CAP("snow", "blue")]
    ),
    "diver": Person(
        c.JUMPER("coal", "coal", "teal"),
        [h.BOB("wood"), trinkets.DIVING_MASK("orange", "sea", "gold")],
        TANNED,
    ),
    "angler": Person(
        c.WAISTCOAT("cream", "orange", "teal"),
        [h.SHORT("stone"), hats.BUCKET_HAT("grass", "red")],
        build=STOUT,
    ),
    "surfer": Person(c.TRUNKS("teal", "teal", "pink"), [f.SUNGLASSES, h.SWEPT("sand")], TANNED),
    "pearl_lady": Person(
        c.DRESS("teal", "teal", "snow"),
        [f.LASHES, h.BOB("wood"), hats.SUN_HAT("pink", "snow"), f.PEARLS],
    ),
    "ranger": Person(
        c.SHIRT("grass", "rock", "wood"), [h.SHORT("coal"), hats.PITH_HELMET("sand", "leaf")], BROWN
    ),
    "birder": Person(
        c.COAT("rock", "leaf", "gold"), [h.SHORT("coal"), hats.FEATHER_CAP("orange", "teal")]
    ),
    "dancer": Person(
        c.GRASS_SKIRT("orange", "grass", "pink"),
        [f.LASHES, h.LONG("coal"), trinkets.HIBISCUS("red", "gold")],
        TANNED,
    ),
    "tea_picker": Person(
        c.WRAP("leaf", "blue", "red"), [h.BOB("coal"), trinkets.HEADSCARF("blue", "snow")]
    ),
    "painter": Person(c.APRON("sea", "coal", "cream"), [h.FLOPPY("gold"), hats.BERET("red")]),
    "porter": Person(
        c.UNIFORM("red", "coal", "gold"), [h.SHORT("coal"), hats.PILLBOX("red", "gold")], BROWN
    ),
    "trader": Person(
        c.ROBE("orange", "cream", "teal"),
        [f.MOUSTACHE("coal"), hats.HEAD_WRAP("snow", "red")],
        TANNED,
        STOUT,
    ),
    "digger": Person(
        c.WAISTCOAT("cream", "leaf", "red"), [h.PLAIT("gold", "red"), hats.FEDORA("rock", "wood")]
    ),
    "weaver": Person(
        c.PONCHO("pink", "teal", "gold"),
        [f.LASHES, h.CURLS("coal"), trinkets.BEADS("gold", "red", "teal")],
        BROWN,
    ),
    "stargazer": Person(
        c.ROBE("blue", "blue", "gold"), [h.BOB("snow"), hats.POINTED_HOOD("blue", "gold")], TANNED
    ),
    "skier": Person(
        c.JUMPER("sea", "coal", "snow"), [h.TOUSLED("gold"), hats.BOBBLE_HAT("red", "snow")]
    ),
    "knitter": Person(
        c.PONCHO("violet", "pink", "cream"), [h.TOPKNOT("stone", "red"), f.GLASSES("red", "snow")]
    ),
    "skater": Person(
        c.DRESS("sea", "sea", "snow"),
        [f.LASHES, h.PONYTAIL("wood", "pink"), trinkets.EARMUFFS("pink", "pink")],
    ),
    "musher": Person(
        c.COAT("teal", "wood", "cream"), [hats.FUR_HOOD("teal", "cream")], TANNED, STOUT
    ),
    "poet": Person(c.COAT("stone", "coal", "stone"), [h.FLOPPY("violet"), f.SCARF("red", "gold")]),
    "potter": Person(c.APRON("cream", "blue", "rock"), [h.TOPKNOT("coal", "teal")]),
    "drummer": Person(
        c.WRAP("violet", "snow", "gold"), [h.SPIKY("wood"), trinkets.HEADBAND("teal")], TANNED
    ),
    "glassblower": Person(
        c.APRON("gold", "coal", "teal"),
        [h.PONYTAIL("red", "gold"), trinkets.GOGGLES("coal", "violet")],
        BROWN,
    ),
    "duchess": Person(
        c.GOWN("pink", "pink", "cream"), [f.LASHES, h.CURLS("snow"), trinkets.TIARA("gold", "red")]
    ),
    "magnate": Person(
        c.COAT("red", "coal", "gold"),
        [h.SHORT("wood"), f.MOUSTACHE("wood"), hats.TOP_HAT("coal", "gold")],
        build=STOUT,
    ),
}

FOLK = RESIDENTS | GUESTS
