"""The words of the story's scripts: what events and the spots on a course can say."""

from .phrases import LOOT, Grammar

EVENT_TERMS = Grammar(
    {
        "when cleared {area}": (0, "area"),
        "when on {island}": (1, "island"),
        "when year {count}": (3, "count"),
        "when month {month}": (4, "month"),
        "when hour {hour}": (5, "hour"),
        "when money {comparison} {amount}": (6, "amount", "comparison"),
        "when companions {comparison} {amount}": (8, "amount", "comparison"),
        "when after {event}": (9, "event"),
        "when hard mode": (10,),
        "when level {comparison} {level}": (11, "level", "comparison"),
        "when {points} {comparison} {amount}": (7, "points", "amount", "comparison"),
    }
)

_GIFTS = {
    "give building {chip} {count}": (25, "chip", "count"),
    "give item {item} {count}": (26, "item", "count"),
    "give gear {gear} {count}": (27, "gear", "count"),
    "give money {amount}": (29, "amount"),
    "give {points} {count}": (28, "points", "count"),
}
EVENT_COMMANDS = Grammar(
    {
        "say {talk}": (0, "talk"),
        "wait {ticks}": (1, "ticks"),
        "news {news}": (2, "news"),
        "reveal {area}": (3, "area"),
        "message {message}": (4, "message"),
        "open course {course}": (5, "course"),
        "open research {research}": (6, "research"),
        "settle {area}": (7, "area"),
        "chart {island}": (8, "island"),
        "raise {island}": (9, "island"),
        "open investment {island} {investment}": (10, "island", "investment"),
        "new guest {island} with {message}": (11, "island", "message"),
        "longer visits {island}": (12, "island"),
        "start ship {island}": (13, "island"),
        "start car {island}": (14, "island"),
        "better car {island} with {message}": (15, "island", "message"),
        "start train {island}": (16, "island"),
        "better train {island} with {message}": (17, "island", "message"),
        "start aircraft {island} with {message}": (18, "island", "message"),
        "better aircraft {island} with {message}": (19, "island", "message"),
        "stock gear": (20,),
        "stock items": (21,),
        "stock buildings": (22,),
        "rescue {character} with {message}": (23, "message", "character"),
        "grow {area} {count}": (24, "area", "count"),
        **_GIFTS,
        **{f"{gift} with {{message}}": (*numbers, "message") for gift, numbers in _GIFTS.items()},
    }
)

SPOT_OBJECTS = Grammar(
    {
        "shows mystery": (0,),
        "shows mound": (1,),
        "shows rock": (2,),
        "shows tree": (3,),
        "shows monster {monster} {dx}": (4, "monster", "dx", 0),
        "shows captive {character} {dx}": (5, "character", "dx", 0),
        "shows sprout": (6,),
        "shows chest {dx}": (7, "dx", 0),
        "shows camp": (8,),
        "shows nothing": (9,),
        "shows grass": (10,),
        "shows cave": (11,),
        "shows boy {dx}": (12, "dx", 0),
        "shows person {character} {dx}": (13, "character", "dx", 0),
        "shows crate {dx}": (14, "dx", 0),
    }
)
SPOT_TERMS = Grammar(
    {
        "needs strong {tool}": (1, "tool"),  # of a level that reaches the area's rank
        "needs {tool}": (2, "tool"),
    }
)
SPOT_COMMANDS = Grammar(
    {
        "feel {feeling}": (0, "feeling"),
        "wait {ticks}": (1, "ticks"),
        "stir up a fight": (2,),
        "forage": (3,),
        "open chest": (4,),
        "fight {group}": (5, "group"),
        "untie": (6,),
        "rescue {character} with {message}": (8, "message", "character"),
        "call {event}": (9, "event"),
        "turn back": (10,),
        "dig": (11,),
        "smash": (12,),
        "chop": (13,),
        "offer to grow": (14,),
        "drive off {amount}": (16, "amount"),
        "sleep": (19,),
        "wear {tool} {count}": (20, "tool", "count"),
        "fight": (21,),
        "walk past": (22,),
        "go round": (23,),
        "mow": (24,),
        "achieve": (25,),
        "say {talk}": (26, "talk"),
        "pocket item {item}": (27, 1, "item"),
        "pocket gear {gear}": (27, 2, "gear"),
        "pocket building {chip}": (27, 3, "chip"),
        "pocket money {amount}": (27, 4, "amount"),
        "pocket {points} {count}": (27, 0, "points", "count"),
        **LOOT.behind("find", 17),
    }
)
