/*
 * Turns moves, bonus pairs and explosions into named counters of the running level. The record
 * methods translate an enum value into a word with nameOf, build a counter name around it and pass
 * it to addValue, which finds the field of that name in collectedData. Types without a word are
 * skipped. The words must therefore match the field names of PlayerFieldBehaviourData exactly, or
 * add throws an ArgumentException.
 */
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Statistics;

/// <summary>The counts of the running level.</summary>
public sealed class PlayerFieldBehaviourManager : IPlayerFieldBehaviourManager
{
    private readonly List<Cell> _bonuses = [];

    public PlayerFieldBehaviourData collectedData { get; private set; } = new();

    /// <summary>
    /// Swaps in a new object instead of zeroing the old one, so a reference taken earlier keeps the
    /// counts of the previous level.
    /// </summary>
    public void startLevel() => collectedData = new PlayerFieldBehaviourData();

    public void addValue(string name, int value) => collectedData.add(name, value);

    public void recordPossibleCombinationsToPlayerBehaviourData(LevelModel model, List<Combination> readyCombinations, GFF_BaseMoveData moveData)
    {
        foreach (var combination in readyCombinations)
            recordPossible(combination.type);
        // Move data of another type, or without a list, adds nothing.
        foreach (var combination in (moveData as GFF_StandartMoveData)?.combinationsByMove ?? [])
            recordPossible(combination.type);
        recordReadyPairs(model);
    }

    public void recordExploded(DoubleBonusTypes type)
    {
        if (nameOf(type) is { } name)
            addValue("exploded" + name, 1);
    }

    private void recordPossible(BonusTypes type)
    {
        // A plain match needs its own name, because the pattern would give
        // "possibleMatch3OnField", which is not a counter.
        if (nameOf(type) is { } name)
            addValue(type == BonusTypes.SIMPLE ? "match3OnField" : "possible" + name + "OnField", 1);
    }

    /// <summary>Each bonus belongs to one pair at most; the search starts with the last.</summary>
    private void recordReadyPairs(LevelModel model)
    {
        _bonuses.Clear();
        foreach (var cell in model.getAllCells())
            if (cell.hasBonus())
                _bonuses.Add(cell);
        while (_bonuses.Count > 0)
        {
            var cell = _bonuses[^1];
            _bonuses.RemoveAt(_bonuses.Count - 1);
            // The cell has already left the list, so it can't pair with itself. With three bonuses
            // in a row, listed A, B, C, C takes B and A finds no partner: one pair is counted.
            if (model.getNeighborCells(cell.positionInModel, true, false).Find(_bonuses.Contains) is not { } partner)
                continue;
            _bonuses.Remove(partner);
            if (nameOf(Entity.getDoubleBonusTypeByBonusTypes(cell.entity!.bonusType, partner.entity!.bonusType)) is { } name)
                addValue("ready" + name + "OnField", 1);
        }
    }

    private static string? nameOf(BonusTypes type) => type switch
    {
        BonusTypes.SIMPLE => "Match3",
        BonusTypes.ROCKET_V or BonusTypes.ROCKET_H => "Rocket",
        BonusTypes.GLIDER => "Glider",
        BonusTypes.BOMB => "Bomb",
        BonusTypes.RAINBOW => "Rainbow",
        _ => null,
    };

    /// <summary>
    /// The order of the two words follows the counter names, not the enum names: JET_ROCKET_H gives
    /// "RocketGlider", as in readyRocketGliderOnField.
    /// </summary>
    private static string? nameOf(DoubleBonusTypes type) => type switch
    {
        DoubleBonusTypes.ROCKET_BOMB => "RocketBomb",
        DoubleBonusTypes.RAINBOW_RAINBOW => "RainbowRainbow",
        DoubleBonusTypes.JET_JET => "GliderGlider",
        DoubleBonusTypes.ROCKET_ROCKET => "RocketRocket",
        DoubleBonusTypes.BOMB_BOMB => "BombBomb",
        DoubleBonusTypes.JET_BOMB => "GliderBomb",
        DoubleBonusTypes.JET_ROCKET_H or DoubleBonusTypes.JET_ROCKET_V => "RocketGlider",
        DoubleBonusTypes.RAINBOW_BOMB => "BombRainbow",
        DoubleBonusTypes.RAINBOW_JET => "GliderRainbow",
        DoubleBonusTypes.RAINBOW_ROCKET => "RocketRainbow",
        _ => null,
    };
}
