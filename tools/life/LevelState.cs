using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.View;

namespace Velmora.Tools.Life;

/// <summary>The level on the screen, as far as it costs or brings something. The default is none.</summary>
/// <param name="packs">The packs of moves that were bought in it.</param>
/// <param name="chests">The chests that were opened on its field.</param>
public readonly record struct LevelState(bool isRunning, int moves, int packs, int chests)
{
    /// <summary>Whether it takes moves that are given to the player.</summary>
    public bool isUndecided { get; init; }

    /// <summary>The bonuses that have been paid for since the win.</summary>
    public int bonuses { get; init; }

    /// <summary>The crystals that a bonus level has collected.</summary>
    public int crystals { get; init; }

    public static LevelState read(World world) =>
        world.find<LevelView>() != null
        && world.find<GameManager>()?.levelController is { levelHistory: { } history, levelModel: { } field } level
            ? new LevelState(true, history.countOfMoves, field.failCounter, history.chestRewards.Count) { isUndecided = level.isUndecided }
            : default;
}
