using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial;

/// <summary>The hand that shows the player what to do.</summary>
public interface ITutorialPalmController
{
    /// <summary>Swipes from a cell towards its neighbour, again and again.</summary>
    void show(Cell? selectedCell, Cell? destinationCell);

    void showTap(Cell? cell);

    void hide();
}
