/*
 * Stands in for the world around a level, holding boosters and crystals in memory. The level's
 * identity, fill settings and completion data come from a LoneLevel around the same description.
 * Loading and saving finish at once, and lives never run out.
 */
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>A level of a player with boosters and a purse.</summary>
public sealed class SuppliedLevel(LevelVO description) : ILevelSurroundings
{
    private readonly LoneLevel _level = new(description);

    public List<PreGameBoosterTypes> boosters { get; init; } = [];

    public MovePack pack { get; init; } = new(0, 5, []);

    public int crystals { get; private set; }

    public int crystalsForBonus { get; init; }

    /// <summary>
    /// A copy, so boosters can be spent while the list handed out is being walked.
    /// </summary>
    public IReadOnlyList<PreGameBoosterTypes> startBoosters => boosters.ToArray();

    public LevelID currentLevel => _level.currentLevel;

    public bool isBonusLevel { get; init; }

    public bool isSpecialLevel => false;

    public bool isOneShotLevel => false;

    public FillSettings fillSettings => _level.fillSettings;

    public LevelVO loadLevel() => description;

    public Task downloadLevel() => Task.CompletedTask;

    public bool hasLives() => true;

    public void tell(string message)
    {
    }

    public Task prepareNextLevel() => Task.CompletedTask;

    public LevelCompleteData completeLevel(int bonusTargetCount)
    {
        // The bonus count is paid as crystals and also reported as the gem award: 3 gives 3 of
        // each.
        earnCrystals(bonusTargetCount);
        return _level.completeLevel(bonusTargetCount) with { gemsAward = bonusTargetCount };
    }

    public Task uploadProgress() => Task.CompletedTask;

    public MovePack getMovePack(int index) => pack;

    /// <summary>
    /// Takes out one booster of that type; a second of the same type stays.
    /// </summary>
    public void spendBooster(PreGameBoosterTypes boosterType) => boosters.Remove(boosterType);

    public void earnCrystals(int amount) => crystals += amount;

    public void spendBooster(InGameBoosterTypes boosterType)
    {
    }
}
