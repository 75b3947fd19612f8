using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>
/// Shows what the elements of the field set off, and lets it be heard, where there is a screen. The rules keep the time of
/// every flight themselves and never wait for a picture.
/// </summary>
public interface IElementView
{
    /// <summary>A statue or a special item has been uncovered and leaves the field.</summary>
    void showItemUncovered(Cell origin, GridPosition size);
}
