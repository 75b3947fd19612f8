using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Shows swaps, where there is a screen. The pieces are still in their old cells when it is called.</summary>
public interface ISwitchView
{
    /// <summary>Two pieces change places.</summary>
    void showSwitch(Cell startCell, Cell destinationCell);

    /// <summary>Two bonuses flow together.</summary>
    void showCombineBonuses(Cell startCell, Cell destinationCell);

    /// <summary>Two pieces change places and go back.</summary>
    void showSwitchBack(Cell startCell, Cell destinationCell);

    /// <summary>
    /// A glove comes down, carries a piece to the other cell and lets go, in the times of <see cref="Boosters.UseGloveCommand"/>.
    /// </summary>
    void showGloveSwitch(Cell startCell, Cell destinationCell);

    /// <summary>A piece shakes towards where it cannot go.</summary>
    void showWrongSwitch(Cell cell, GridPosition direction);
}
