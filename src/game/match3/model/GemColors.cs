namespace Velmora.Game.Match3.Model;

/// <summary>
/// The colour of a gem or ball, of a coloured element, and of a hit. A level plays with the first few of the six colours.
/// </summary>
public enum GemColors
{
    NONE = 0,
    RED = 1,
    YELLOW = 2,
    BLUE = 3,
    GREEN = 4,
    MAGENTA = 5,
    PINK = 6,
    MULTICOLOR = 7,
    MAX = 8,
}
