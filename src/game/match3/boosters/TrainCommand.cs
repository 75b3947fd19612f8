using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The train clears a row.</summary>
public sealed class TrainCommand() : WaveBoosterCommand(InGameBoosterTypes.TRAIN, AnimationParameters.TRAIN_WAVE_EXPLOSTION_DELAY_COEF)
{
    protected override List<Cell> setupTargets(Cell touchedCell) => model.getRow(touchedCell.positionInModel.y);

    protected override float getCellBlockingTime() => AnimationParameters.TRAIN_WAVE_EXPLOSTION_DELAY_COEF;
}
