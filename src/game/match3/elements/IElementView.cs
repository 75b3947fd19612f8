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

    /// <summary>A pie or a bomb pie bursts; its wave sets out when the field has shaken.</summary>
    void burstPie(Cell cell, CellModifierTypes type);

    /// <summary>What a bottle held flies to a cell, as <see cref="Bottles.BaseBottleCommand"/> times it.</summary>
    void flyDrop(Cell bottle, Cell target);

    /// <summary>A bird leaves its house, or a cell whose gem is gone, and is at its cell after that many seconds.</summary>
    void flyBird(Cell house, Cell target, float seconds);

    /// <summary>A drop or a bird has turned the piece of a cell into something else.</summary>
    void showPieceChanged(Cell cell);

    /// <summary>
    /// A destroyed gem flies to the plate of the coloured wall that begins in a cell, and is there after that many seconds.
    /// </summary>
    void flyToWall(Cell from, Cell wall, float seconds);

    /// <summary>Carpet, oil, wallpaper or grass has come into one more cell.</summary>
    void showSpread(Cell cell, CellModifierTypes type);

    /// <summary>A generator lets a piece out.</summary>
    void playSpawnAnimation(Cell generator);

    /// <summary>A piece that enters the field at a cell is a bonus.</summary>
    void showBonusEnters(Cell cell);
}
