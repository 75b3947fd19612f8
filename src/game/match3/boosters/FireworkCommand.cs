using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The firework clears a column.</summary>
public sealed class FireworkCommand()
    : WaveBoosterCommand(InGameBoosterTypes.FIREWORKS, AnimationParameters.FIREWORK_WAVE_EXPLOSTION_DELAY_COEF)
{
    /// <summary>The whole column is held, or its pieces would fall away from under the wave.</summary>
    protected override List<Cell> setupTargets(Cell touchedCell)
    {
        var column = model.getColumn(touchedCell.positionInModel.x);
        foreach (var cell in column)
            cell.blockCell(_blockInitiator, BlockPurpose.FALLING | BlockPurpose.SWITCHING);
        return column;
    }

    protected override float getCellBlockingTime() =>
        controller.gameParameters.getFloatValue(GameParametersKeys.FIREWORK_WAVE_EXPLOSTION_DELAY_COEF);
}
