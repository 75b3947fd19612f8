using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Where a booster would do something, and be it a glove that moves a piece there and back. Anywhere else it stays in the player's hand.</summary>
public static class BoosterAim
{
    /// <param name="type">The booster.</param>
    /// <param name="cell">The cell that was touched.</param>
    /// <param name="destination">Where the glove would put the piece.</param>
    public static bool wouldAct(InGameBoosterTypes type, Cell cell, Cell? destination = null) => type switch
    {
        InGameBoosterTypes.HAMMER => UseHammerCommand.wouldStrike(cell),
        InGameBoosterTypes.GLOVE => destination != null && UseGloveCommand.wouldTry(cell, destination),
        InGameBoosterTypes.TRAIN => cell.levelModel.getRow(cell.positionInModel.y).Exists(WaveBoosterCommand.wouldStrike),
        _ => cell.levelModel.getColumn(cell.positionInModel.x).Exists(WaveBoosterCommand.wouldStrike),
    };
}
