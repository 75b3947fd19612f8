using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>Plays levels that ship with the game, many games side by side, with the refill that players get.</summary>
public sealed class LevelRun
{
    private readonly FillSettings _fillSettings;

    public LevelRun()
    {
        using var world = new World();
        _fillSettings = FillSettings.create(new EmbeddedConfigProvider(), new EvenLuck());
    }

    /// <summary>The numbers of all levels, the first one first.</summary>
    public static List<int> findLevels() =>
        [.. Directory.GetFiles(Path.Combine(BuiltInContent.root, "Data/Levels"), "*.json")
            .Select(path => int.Parse(Path.GetFileNameWithoutExtension(path))).Order()];

    public static LevelVO readLevel(int id) =>
        JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + id)
            ?? throw new FileNotFoundException($"There is no level {id}.")).data!;

    /// <summary>Plays a level that many times. The same seeds give the same games.</summary>
    public GameResult[] play(int id, PlayerKinds player, int games, ulong firstSeed = 0) =>
        play(id, readLevel(id), player, games, firstSeed, withFireworks: true);

    /// <summary>Games up to the last goal, which is all that the difficulty depends on.</summary>
    /// <param name="watch">Makes what follows one game, by its number.</param>
    public GameResult[] measure(
        int id, LevelVO description, int games, ulong firstSeed = 0, PlayerKinds player = PlayerKinds.Careful,
        Func<int, Action<int, LevelModel>>? watch = null) =>
        play(id, description, player, games, firstSeed, withFireworks: false, watch);

    private GameResult[] play(
        int id, LevelVO description, PlayerKinds player, int games, ulong firstSeed, bool withFireworks,
        Func<int, Action<int, LevelModel>>? watch = null)
    {
        var results = new GameResult[games];
        Parallel.For(0, games, i =>
        {
            using var game = new LevelGame(description, id, _fillSettings, firstSeed + (ulong)i)
            {
                withFireworks = withFireworks,
                watch = watch?.Invoke(i),
            };
            results[i] = game.play(player);
        });
        return results;
    }
}
