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
        [h.SHORT("coal"), f.HANDLEBAR("coal"), hats.CHEFS_HAT("snow")],
        build=STOUT,
    ),
    "mallet": Person(
        c.WRAP("blue", "stone", "red"), [h.SHORT("coal"), trinkets.TOWEL("snow", "blue")], TANNED
    ),
    "flint": Person(
        c.DUNGAREES("stone", "orange", "coal"),
        [h.SHORT("coal"), f.CHIN_BEARD("coal"), hats.LAMP_HELMET("gold", "snow")],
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
        c.APRON("red", "coal", "wood"), [h.BALD("snow"), f.WHISKERS("snow")], TANNED, STOUT
    ),
}

GUESTS = {
    "sailor": Person(
        c.STRIPES("snow", "snow", "red"), [h.SHORT("gold"), hats.SAILORS_CAP("snow", "blue")]
    ),
    "diver": Person(
        c.UNIFORM("blue", "blue", "gold"),
        [hats.DIVING_HOOD("blue", "gold"), trinkets.DIVING_MASK("snow", "sea", "gold")],
        TANNED,
    ),
    "angler": Person(
        c.WAISTCOAT("cream", "orange", "teal"),
        [h.SHORT("stone"), hats.BUCKET_HAT("grass", "red")],
        build=STOUT,
    ),
    "surfer": Person(
        c.TRUNKS("teal", "teal", "pink"),
        [f.SUNGLASSES, h.SWEPT("gold"), f.GARLAND("pink", "gold")],
        TANNED,
    ),
    "pearl_lady": Person(
        c.DRESS("teal", "teal", "snow"),
        [f.LASHES, h.BOB("wood"), hats.SUN_HAT("pink", "snow"), f.PEARLS],
    ),
    "ranger": Person(
        c.SHIRT("sand", "leaf", "red"), [h.SHORT("coal"), hats.PITH_HELMET("sand", "leaf")], BROWN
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
        [hats.HEAD_WRAP("snow", "red"), f.HANDLEBAR("coal")],
        TANNED,
        STOUT,
    ),
    "digger": Person(
        c.WAISTCOAT("cream", "leaf", "red"), [h.PLAIT("gold", "red"), hats.FEDORA("rock", "wood")]
    ),
    "weaver": Person(
        c.PONCHO("pink", "teal", "gold"),
        [f.LASHES, h.BRAIDS("coal", "gold", "red"), trinkets.BEADS("gold", "red", "teal")],
        BROWN,
    ),
    "stargazer": Person(
        c.ROBE("blue", "blue", "gold"),
        [h.PLAIT("snow", "gold"), hats.POINTED_HOOD("blue", "gold")],
        TANNED,
    ),
    "skier": Person(
        c.JUMPER("sea", "coal", "snow"), [h.TOUSLED("gold"), hats.BOBBLE_HAT("red", "snow")]
    ),
    "knitter": Person(
        c.PONCHO("violet", "pink", "cream"),
        [
            trinkets.NEEDLES("gold", "red"),
            h.TOPKNOT("stone", "red"),
            f.READING_GLASSES("violet", "snow"),
        ],
    ),
    "skater": Person(
        c.DRESS("sea", "sea", "snow"),
        [f.LASHES, h.PONYTAIL("red", "sea"), trinkets.EARMUFFS("snow", "sea")],
    ),
    "musher": Person(
        c.COAT("teal", "wood", "cream"),
        [hats.FUR_HOOD("teal", "cream"), trinkets.HOOD_EARS("teal", "cream")],
        TANNED,
        STOUT,
    ),
    "poet": Person(c.COAT("stone", "coal", "stone"), [h.FLOPPY("violet"), f.SCARF("red", "gold")]),
    "potter": Person(
        c.APRON("teal", "blue", "cream"), [h.SHORT("coal"), hats.JUG("orange", "teal")]
    ),
    "drummer": Person(
        c.WRAP("violet", "snow", "gold"),
        [h.SPIKY("coal"), trinkets.ROPE_BAND("snow", "red")],
        TANNED,
    ),
    "glassblower": Person(
        c.APRON("gold", "coal", "teal"),
        [h.PONYTAIL("red", "gold"), trinkets.GOGGLES("gold", "violet")],
        BROWN,
    ),
    "duchess": Person(
        c.GOWN("pink", "pink", "cream"), [f.LASHES, h.CURLS("snow"), trinkets.TIARA("gold", "red")]
    ),
    "magnate": Person(
        c.COAT("red", "coal", "gold"),
        [h.SHORT("stone"), f.HANDLEBAR("stone"), hats.TOP_HAT("coal", "gold")],
        build=STOUT,
    ),
}

FOLK = RESIDENTS | GUESTS
