using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Statistics;

/// <summary>Counts what a level has offered the player, and what the player made of it.</summary>
public interface IPlayerFieldBehaviourManager
{
    /// <summary>The counts of the running level by their names; what has not happened is left out.</summary>
    PlayerFieldBehaviourData collectedData { get; }

    /// <summary>Counts anew.</summary>
    void startLevel();

    void addValue(string name, int value);

    /// <summary>Counts the moves on the field, those that the refill has added, and the bonuses that stand side by side.</summary>
    void recordPossibleCombinationsToPlayerBehaviourData(LevelModel model, List<Combination> readyCombinations, GFF_BaseMoveData moveData);

    /// <summary>A pair of bonuses has gone off.</summary>
    void recordExploded(DoubleBonusTypes type);
}
