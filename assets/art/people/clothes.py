"""Trunks of 8 x 6 and longer, from the front and from behind. Ramps: the garment, skin, trousers,
trimmings."""

from typing import NamedTuple


class Clothes(NamedTuple):
    front: str
    back: str
    sleeves: float = 1  # how much of the arm they cover
    bare_legs: bool = False
    ramps: tuple = ()

    def __call__(self, garment, trousers, trimmings):
        return self._replace(ramps=(garment, "skin", trousers, trimmings))


PLAIN_BACK = ".233222. .444332. .443332. .433322. .qqqqqq. .DDDCCC."
COAT_BACK = ".233222. .444332. .443332. .443332. .4432322 44332322"

SHIRT = Clothes(".2tcc22. .44t332. .443332. .433322. .qtqqqq. .DDDCCC.", PLAIN_BACK, 0.6)
CHECKS = Clothes(
    ".23c222. .424231. .212121. .423231. .qtqqqq. .DDDCCC.",
    ".232221. .424231. .212121. .423231. .qqqqqq. .DDDCCC.",
)
STRIPES = Clothes(
    ".rrcrrq. .555443. .sssrrr. .554433. .sssrrq. .DDDCCC.",
    ".ssrrrq. .5srrr3. .sssrrr. .554433. .sssrrq. .DDDCCC.",
    0.6,
)
JUMPER = Clothes(
    ".2ttt22. .444332. .u4u3t2. .4u3t3s. .333222. .DDDCCC.",
    ".2ttts2. .444332. .u4u3t2. .4u3t3s. .333222. .DDDCCC.",
)
DUNGAREES = Clothes(
    ".2D22C2. .4D33C2. .4tDDt2. .DEDDCC. .DDDDCC. .DDDCCC.",
    ".2D22C2. .44DC32. .43DC32. .DEDDCC. .DDDDCC. .DDDCCC.",
    0.6,
)
APRON = Clothes(
    ".2r22r2. .4tss32. .4tssr2. .ttssrr. .tsrrsr. .tsssrC. ..srrq..",
    ".2r22r2. .44rr32. .443332. .ssttrr. .DDsrCC. .DDDCCC.",
    0.6,
)
WAISTCOAT = Clothes(
    ".D4c3CC. .E5s4DC. .E44DDC. .EDtDCC. .DDDCCC. .BBBBBB.",
    ".CDDCCC. .EEDDDC. .EEDDDC. .EDDDCC. .DDDCCC. .BBBBBB.",
)
COAT = Clothes(".23r322. .44s432. .44s432. .44D332. .44C3322 443C3322", COAT_BACK)
UNIFORM = Clothes(".2www22. .44t332. .443332. .44t332. .333222. .DDDCCC.", PLAIN_BACK)
WRAP = Clothes(
    ".53cc32. .453c42. .445432. .ssrrrq. .44r332. .433322.",
    ".233222. .444332. .443332. .ssrrrq. .443332. .433322.",
    0.6,
)
ROBE = Clothes(
    ".2tcs22. .44t332. .44t332. .ssrrrq. .44t332. 443t3322 443t3222 ttssssrr",
    ".233222. .444332. .443332. .ssrrrq. .443332. 44323322 44323222 ttssssrr",
)
DRESS = Clothes(
    ".2wcw22. .44w332. .443332. .ssssrr. 44343322 43433232 wwwwwwww",
    ".233222. .444332. .443332. .sstsrr. 443ss332 44333322 wwwwwwww",
    0.4,
    True,
)
PINAFORE = Clothes(
    ".2scsr2. .4tssr2. .4tssr2. .ssrrrq. 4ttsssr2 4tsrrsr2 43srrr22",
    ".2s22r2. .44sr32. .443332. .sstsrr. 443ss332 44333322 43332222",
    0.4,
    True,
)
GOWN = Clothes(
    "..ddcc.... ..4t4332.. ..443332.. ..ssssrr.. .44uut332. 443uutt322 43uuutts22 ttsstssrrr",
    "..ddcc.... ..444332.. ..443332.. ..sstsrr.. .443ss332. 4434332322 4343332322 ttsstssrrr",
    0.4,
)
GRASS_SKIRT = Clothes(
    ".tdctsr. .etut32. .443332. .eeddcc. EDEDDCDC ECECDCDB D.D.C.C.",
    ".tutssr. .eeeddc. .443332. .eeddcc. EDEDDCDC ECECDCDB D.D.C.C.",
    0,
    True,
)
TRUNKS = Clothes(
    ".cdccdc. .eeuddc. .eeeddc. .eeddcc. .4t43s2. .443332.",
    ".cddccc. .eeeddc. .eedddc. .eeddcc. .4t43s2. .443332.",
    0,
    True,
)
PONCHO = Clothes(
    "..2cc2.. .444332. tttsssrr 44433322 EEEDDDCC .433322. ..t.s.r.",
    "..2332.. .444332. tttsssrr 44433322 EEEDDDCC .433322. ..t.s.r.",
)
SASH = Clothes(".2www2s. .44w3sr. .443sr2. .4tsr32. .sr33222 443C3322", COAT_BACK)
JACKET = Clothes(
    ".2wsw22. .44s432. .44w332. .443332. .332222. .EDDDCC. EEDCDCCB EDDCDCCB",
    PLAIN_BACK,
    bare_legs=True,
)
LAB_COAT = Clothes(".24sr32. .55s443. .54D443. .54D433. .54C4433 554C4433 443.3322", COAT_BACK)
