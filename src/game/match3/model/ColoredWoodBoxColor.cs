namespace Velmora.Game.Match3.Model;

/// <summary>
/// The colour code of a coloured wood box in stored levels. Green and magenta
/// stand the other way round than in <see cref="GemColors"/>.
/// </summary>
public enum ColoredWoodBoxColor
{
    NONE = 0,
    RED = 1,
    YELLOW = 2,
    BLUE = 3,
    MAGENTA = 4,
    GREEN = 5,
    PINK = 6,
    MULTICOLOR = 7,
    MAX = 8,
}
