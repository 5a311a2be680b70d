"""The game's letters, in which a dot is one unit of the screen: Latin is drawn here, Japanese comes
from bitmap fonts that anybody may change and pass on."""
