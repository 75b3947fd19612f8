using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Tells the refill in advance which cells will need a piece.</summary>
public interface GFF_IPredictor
{
    /// <summary>Marks those of the cells that are about to become free.</summary>
    void predict(List<Cell> potentialTargets);

    /// <summary>Has the refill planned when any cell has been marked since the last plan.</summary>
    void sendPrediction(LevelModel model);
}
