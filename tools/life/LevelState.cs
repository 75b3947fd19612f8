using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.View;

namespace Velmora.Tools.Life;

/// <summary>The level on the screen, as far as it costs or brings something. The default is none.</summary>
/// <param name="packs">The packs of moves that were bought in it.</param>
/// <param name="crystals">The crystals that it says it has paid.</param>
/// <param name="chests">The chests that were opened on its field.</param>
/// <param name="showsWin">Whether it says that it is won, which it does a little later than it pays.</param>
public readonly record struct LevelState(bool isRunning, int moves, int packs, int crystals, int chests, bool showsWin)
{
    public static LevelState read(World world) =>
        world.find<LevelView>() != null
        && world.find<GameManager>()?.levelController is { levelHistory: { } history, levelModel: { } field } level
            ? new LevelState(true, history.countOfMoves, field.failCounter, history.crystalsAward, history.chestRewards.Count,
                level.isLevelCompleted)
            : default;
}
