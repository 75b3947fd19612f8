/*
 * Answers a level's questions about the game around it with fixed values, so that a level can run
 * from one description alone. Lives never run out, downloads and uploads are finished at once, and
 * rewards are zero. The one thing that changes is the count of boosters used on the field.
 */
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>No game around the level: one description, played again and again, that pays nothing.</summary>
public sealed class LoneLevel(LevelVO description, int id = 1, FillSettings? fillSettings = null) : ILevelSurroundings
{
    private static readonly MovePack _fiveMoves = new(0, 5, []);

    public LevelID currentLevel { get; } = new(id, 1);

    public bool isBonusLevel => false;

    public bool isSpecialLevel => false;

    public bool isOneShotLevel => false;

    public FillSettings fillSettings { get; } = fillSettings ?? new FillSettings();

    /// <summary>How many boosters were used on its fields.</summary>
    public int spentBoosters { get; private set; }

    /// <summary>
    /// Hands out the same object on each call; ParseLevelConfigCommand works on a copy, so the
    /// description stays fit for the next round.
    /// </summary>
    public LevelVO loadLevel() => description;

    public Task downloadLevel() => Task.CompletedTask;

    public bool hasLives() => true;

    public void tell(string message)
    {
    }

    public Task prepareNextLevel() => Task.CompletedTask;

    public LevelCompleteData completeLevel(int bonusTargetCount) => new(0, 0, 0, 0, 0, 0);

    public Task uploadProgress() => Task.CompletedTask;

    /// <summary>
    /// Whatever the index, the pack costs 0 and brings five moves without bonuses.
    /// </summary>
    public MovePack getMovePack(int index) => _fiveMoves;

    public IReadOnlyList<PreGameBoosterTypes> startBoosters => [];

    public void spendBooster(PreGameBoosterTypes boosterType)
    {
    }

    public int crystalsForBonus => 0;

    public void earnCrystals(int amount)
    {
    }

    /// <summary>
    /// Counts boosters used during play; the overload for boosters chosen before the game leaves
    /// the count alone.
    /// </summary>
    public void spendBooster(InGameBoosterTypes boosterType) => spentBoosters++;
}
