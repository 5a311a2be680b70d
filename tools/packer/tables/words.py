"""The words that sources use for the game's numbers. A word's place in its list is its number."""


def _numbered(words):
    return {word: number for number, word in enumerate(words.split())}


ATTRIBUTES = _numbered("plain fire water wind earth thunder")
POINTS = _numbered("food wood medals")
TIMES_OF_DAY = _numbered("dawn day evening night")
COMPARISONS = _numbered("> >= <= < = !=")
FEELINGS = _numbered("tear heart question surprise meat cross glasses impact")

CHIP_TYPES = _numbered(
    """
    nature home hotel farm shop sight road pier monster_house dynamo food_store wood_store mine
    research_house wharf heliport bus_stop station cliff beach sea river dojo fitting fruit_tree
    wood_tree soil rail paved_road lottery gold_shop item_shop bridge pirate_ship offshore
    large_wood_store large_food_store
"""
)
TABS = _numbered("works buildings nature")
BUILDING_VALUES = _numbered("culture comfort energy scenery")
HARVEST_TYPES = _numbered("food wood ore")
TOOL_KINDS = _numbered(
    """
    none felling breaking digging sleep growing cooking harvesting cart appetite raft recycling
    balloon swapping level_limit meeting flying_suit
"""
)

SIZES = _numbered("small medium large")
TACTICS = _numbered("attacks guards casts hexes heals flees")
SKILL_TYPES = _numbered(
    """
    attack heal revive cure_poison cure_confusion cure_paralysis cure_sleep poison confusion
    paralysis sleep attack_up defence_up speed_up attack_down defence_down speed_down cure_all aura
"""
)
ITEM_TYPES = _numbered(
    """
    hp mp revive cure_poison cure_confusion cure_paralysis bait party_hp party_mp raise_hp raise_mp
    raise_attack raise_defence raise_speed raise_wisdom level slot
"""
)
ITEM_USES = _numbered("anywhere battle outside")
GEAR_TYPES = _numbered("weapon accessory")
GEAR_VALUES = _numbered("hp mp attack defence speed work wisdom")

ROUTES = _numbered("sea road rail air")
VEHICLE_TYPES = _numbered("ship car train helicopter balloon flying_suit")
ISLAND_KINDS = _numbered("home inhabited wild pirate_ship arena")
INVESTMENTS = _numbered("people trade wealth travel")
DEEDS = _numbered("course enemy chest rock tree grass special")
WORLD_CHIP_KINDS = _numbered("land sea port road rail beach")
MESSAGE_WINDOWS = {"happy": 0, "plain": 1, "road": 3, "railway": 4}
