using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Model;

namespace Velmora.Desktop;

/// <summary>
/// Walks the game in its window into the largest field, swaps two rainbows there several times, and prints the longest frames.
/// </summary>
internal sealed class CascadeTiming
{
    private const double LONGEST_FRAME = 8;
    private const int ROUNDS = 6, SHOWN_FRAMES = 3;

    /// <summary>Seconds after the field has come to rest in which flights arrive and praise is shown.</summary>
    private const float AFTERGLOW = 1.5f;

    private readonly List<(int number, FrameCost cost, Spent spent)> _frames = new(4096);
    private Spent _spent;

    /// <summary>Whether the walk has ended and every frame has kept the limit.</summary>
    public bool isGood { get; private set; }

    public void count(FrameCost cost)
    {
        var spent = Spent.now;
        _frames.Add((_frames.Count, cost, spent - _spent));
        _spent = spent;
    }

    public async Task walk(World world)
    {
        try
        {
            var game = GameDriver.beside(world);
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
        finally
        {
            world.quit();
        }
    }

    private static async Task<StagedPlay> enterLevel(GameDriver game)
    {
        await game.enterRoom();
        StagedPlay.enlargeNextLevel();
        await game.pressCalmly("RoomHud/Play/Body");
        await game.pressCalmly("StartLevel");
        await game.passCurtains();
        return new StagedPlay(game.find<GameManager>().levelController!);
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
