using Velmora.Desktop;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Measure;

/// <summary>
/// Walks the game in its window into the largest field, swaps two rainbows there several times, and prints the longest frames.
/// </summary>
internal sealed class CascadeTiming : Measurement
{
    private const double LONGEST_FRAME = 8;
    private const int ROUNDS = 6, SHOWN_FRAMES = 3;
    private const int MOVES = 99, ENDLESS = 999;

    /// <summary>Seconds after the field has come to rest in which flights arrive and praise is shown.</summary>
    private const float AFTERGLOW = 1.5f;

    private readonly List<(int number, FrameCost cost, Spent spent)> _frames = new(4096);
    private Spent _spent;

    public override void onPicture(FrameCost cost)
    {
        var spent = Spent.now;
        _frames.Add((_frames.Count, cost, spent - _spent));
        _spent = spent;
    }

    protected override async Task walk(GameDriver game)
    {
        var play = await enterLevel(game);
        double longest = 0, longestOwn = 0;
        for (var round = 1; round <= ROUNDS; round++)
        {
            await playRound(game, play);
            report(round);
            longest = Math.Max(longest, _frames.Max(static x => x.cost.work));
            longestOwn = Math.Max(longestOwn, _frames.Max(static x => x.cost.work - x.cost.showing));
        }
        isGood = longest <= LONGEST_FRAME;
        Console.WriteLine($"{(isGood ? "good" : "BAD")}: most work of the main thread in one frame {longest:f1} ms (at most {LONGEST_FRAME}); without the driver {longestOwn:f1} ms");
    }

    private static async Task<StagedPlay> enterLevel(GameDriver game)
    {
        await game.enterRoom();
        enlargeNextLevel();
        await game.pressCalmly("RoomHud/Play/Body");
        await game.pressCalmly("StartLevel");
        await game.passCurtains();
        return new StagedPlay(game.find<GameManager>().levelController!);
    }

    /// <summary>
    /// Makes the level that comes next a full field of the largest size, on which three colours fly to goals without end.
    /// </summary>
    private static void enlargeNextLevel()
    {
        var services = GameSession.getServiceLocator();
        var description = services.getService<ILevelLoader>().load(services.getService<ILevelProgression>().getCurrentLevelId())!;
        var size = LevelSize.getMaxSizLevel();
        description.levelSize = [size.x, size.y];
        description.gameField =
            [.. Enumerable.Range(0, size.x * size.y).Select(i => new LevelCell { position = [i % size.x, i / size.x] })];
        description.countOfMoves = MOVES;
        description.colorLimit = 5;
        description.LT = [collect(Target.CollectTypes.RED_GEM), collect(Target.CollectTypes.BLUE_GEM),
            collect(Target.CollectTypes.GREEN_GEM)];

        static RawTarget collect(Target.CollectTypes goal) =>
            new() { type = (int)Target.Types.COLLECT, subtype = (int)goal, limit = ENDLESS };
    }

    private async Task playRound(GameDriver game, StagedPlay play)
    {
        await play.rest();
        await play.place(BonusTypes.RAINBOW, BonusTypes.RAINBOW);
        await game.seconds(1);
        _frames.Clear();
        play.fire(isSwapped: true);
        await game.seconds(1);
        if (play.isAtRest)
            throw new InvalidOperationException("The rainbows didn't go off.");
        await play.rest();
        await game.seconds(AFTERGLOW);
    }

    private void report(int round)
    {
        Console.WriteLine($"round {round}: {_frames.Count} frames of {_frames.Average(static x => x.cost.work):f1} ms on average, {_frames.Count(static x => x.cost.work > LONGEST_FRAME)} too long, "
            + $"{_frames.Sum(static x => x.spent.bytes):n0} bytes allocated, {_frames.Sum(static x => x.spent.compiling):f1} ms compiling, {_frames.Sum(static x => x.spent.collecting):f1} ms collecting");
        foreach (var (number, cost, spent) in _frames.OrderByDescending(static x => x.cost.work).Take(SHOWN_FRAMES))
            Console.WriteLine($"  frame {number,3}: {cost.work,5:f1} ms ({spent.describe(cost)})");
    }
}
