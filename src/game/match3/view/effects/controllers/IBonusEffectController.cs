using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects.Controllers;

/// <summary>Shows a bonus that goes off, and changes nothing on the field.</summary>
public interface IBonusEffectController
{
    /// <param name="onComplete">Called once, when the bonus has gone off; not when the field is left before.</param>
    void activate(Cell cellWithBonusToActivate, Cell targetCell, Action? onComplete);

    /// <inheritdoc cref="activate(Cell, Cell, Action?)"/>
    void activate(Cell cellWithBonusToActivate, List<Cell> targetCells, Action? onComplete);
}
