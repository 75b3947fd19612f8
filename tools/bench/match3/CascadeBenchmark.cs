/*
 * Plays a real level with its views and measures the frames in which two swapped rainbows clear
 * the field and it fills up again. run sets up the world, screen and canvas; measure starts one
 * level and uses it for six rounds. In each round two neighbouring cells are made rainbows, the
 * field is left to rest, and the swap is then played and timed by playUntilRest. The longest frame
 * of the first round is judged apart from those of later rounds, since code that runs for the
 * first time must still be compiled.
 */
using System.Diagnostics;
using System.Runtime;
using SkiaSharp;
using Velmora.Bench.Drawing;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;

namespace Velmora.Bench.Match3;

/// <summary>Swaps two rainbows on a full field of the largest size, in the game's own view, and times each frame until the field rests.</summary>
internal sealed class CascadeBenchmark(World world, SKCanvas canvas)
{
    private const int columns = 11, rows = 9, rounds = 6;
    /// <summary>
    /// The least keeps the loop going while the field still looks stable just after a swap. The
    /// most ends a level that won't settle; at 60 frames a second it would be a minute.
    /// </summary>
    private const int leastFrames = 300, mostFrames = 3600;
    private const double mostMilliseconds = 8;

    /// <summary>
    /// Times are in milliseconds. A wall time well above cpu means that the thread waited or was
    /// held up, so the two together tell slow code from a disturbed machine.
    /// </summary>
    private readonly record struct Frame(int number, double wall, double cpu, double drawing, double compiling, double collecting, long bytes);

    /// <summary>Used again, or the measuring itself would bring on collections.</summary>
    private readonly List<Frame> _frames = new(mostFrames);

    internal static bool run()
    {
        using var world = new World();
        // Comes before the canvas and the level are made, as the surface takes its size from
        // Screen.
        Screen.resize(1920, 1080);
        var presenter = HiddenWindow.open();
        var drawing = Velmora.Engine.Drawing.current;
        if (presenter != null)
            drawing.useDevice(presenter.device);
        using var surface = drawing.device.createSurface(Screen.width, Screen.height);
        // Filling pixels is the GPU's work. Without one, all is done up to the calls that would hand it the quads.
        using var nowhere = new SKNoDrawCanvas(Screen.width, Screen.height);
        Console.WriteLine($"two rainbows on {columns} x {rows}, {(presenter == null ? "without a GPU: quads are sorted and batched, but no pixel is filled" : "drawn on the GPU")}");
        return new CascadeBenchmark(world, presenter == null ? nowhere : surface.Canvas).measure();
    }

    private bool measure()
    {
        var level = startLevel();
        var longest = new double[rounds];
        for (var round = 0; round < rounds; round++)
        {
            // The two middle cells of the middle row, (4, 4) and (5, 4), which are neighbours and
            // so can be swapped.
            var (left, right) = (level.levelModel.getCell((columns / 2 - 1, rows / 2))!, level.levelModel.getCell((columns / 2, rows / 2))!);
            level.entityPool.tryToModifyCellEntityAsBonus(left, (int)BonusTypes.RAINBOW);
            level.entityPool.tryToModifyCellEntityAsBonus(right, (int)BonusTypes.RAINBOW);
            // Lets the change to rainbows settle, so that its cost stays out of the round. These
            // frames are thrown away when the list is cleared for the next call.
            playUntilRest(level);
            var pieces = level.levelModel.getAllCells().Count(static cell => cell.entity != null);
            var collections = GC.CollectionCount(0);
            level.commandFlowController.switchEntities(left, right);
            var frames = playUntilRest(level);
            // A round that didn't do the expected work would give flattering figures, so it ends
            // the benchmark instead. Two rainbows still in their cells mean that the swap did
            // nothing. Reaching 3600 frames counts as never resting.
            if (pieces < columns * rows || frames.Count == mostFrames || left.hasBonusOfType(BonusTypes.RAINBOW) && right.hasBonusOfType(BonusTypes.RAINBOW))
                throw new InvalidOperationException("The field wasn't full, the rainbows didn't go off, or the field didn't come to rest.");
            report(round, frames, GC.CollectionCount(0) - collections);
            longest[round] = frames.Max(static frame => frame.wall);
        }
        var isGood = check("longest frame of the first time", longest[0]);
        // The check stands before isGood so that its line is printed even when the first one
        // failed.
        return check("longest frame after that", longest.Skip(1).Max()) && isGood;
    }

    private LevelController startLevel()
    {
        new SceneObject("Main Camera").add<Camera>();
        Resources.load<SceneObject>("Prefabs/GameScene/Background")!.copy();
        Resources.load<SceneObject>("Prefabs/GameScene/FieldMessages")!.copy();
        var view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        var goal = new SceneObject("Goal").transform;
        // A fixed place for the collected pieces to fly to, whichever goal is asked for, as there
        // is no goal panel in this scene.
        goal.position = new(-7.5f, 3, 0);
        view.flyTargets.getGoalTarget = _ => goal;
        var description = new LevelVO
        {
            levelSize = [columns, rows],
            countOfMoves = 99,
            LT = [collect(Target.CollectTypes.RED_GEM), collect(Target.CollectTypes.BLUE_GEM), collect(Target.CollectTypes.GREEN_GEM)],
            gameField = [.. Enumerable.Range(0, columns * rows).Select(static i => new LevelCell { position = [i % columns, i / columns] })],
        };
        // The fixed seed gives the same field and refills on each run, so figures can be compared.
        var level = new LevelController(new LoneLevel(description), new Chance(5));
        new SceneObject("Runner").add<LevelRunner>().levelController = level;
        view.initializeView(level);
        level.startLevel();
        // As the game does when it has loaded a scene.
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        // The opening of the level is played out here, before the first round.
        playUntilRest(level);
        return level;

        static RawTarget collect(Target.CollectTypes goal) => new() { type = (int)Target.Types.COLLECT, subtype = (int)goal, limit = 999 };
    }

    /// <summary>
    /// Steps and draws the world until the field is stable, but for no fewer than 300 and no more
    /// than 3600 frames. The returned list is the shared _frames, so a caller must be done with it
    /// before the next call.
    /// </summary>
    private List<Frame> playUntilRest(LevelController level)
    {
        var frames = _frames;
        frames.Clear();
        var drawing = Velmora.Engine.Drawing.current;
        while (frames.Count < mostFrames && (frames.Count < leastFrames || !level.levelModel.isGameFieldStable()))
        {
            var (compiled, collected) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
            // The timestamp is read last, to keep the other readings out of the wall time.
            var (bytes, cpu, start) = (GC.GetAllocatedBytesForCurrentThread(), ThreadTime.milliseconds, Stopwatch.GetTimestamp());
            world.frame();
            var drawStart = Stopwatch.GetTimestamp();
            drawing.drawWorld(canvas);
            drawing.device.flush();
            // The arguments are evaluated in order, so the wall time is taken before the other
            // readings. Compiling is counted for this thread alone, collecting for the whole
            // process.
            frames.Add(new Frame(frames.Count, Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadTime.milliseconds - cpu,
                Stopwatch.GetElapsedTime(drawStart).TotalMilliseconds, (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds,
                (GC.GetTotalPauseDuration() - collected).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes));
            // In a window the screen sets the pace; here frames would pile up before the GPU, and a later one wait for them all.
            canvas.Surface?.Flush(submit: true, synchronous: true);
        }
        return frames;
    }

    private static void report(int round, List<Frame> frames, int collections)
    {
        Console.WriteLine($"  round {round + 1}: {frames.Count} frames of {frames.Average(static x => x.wall):f2} ms on average, "
            + $"{frames.Sum(static x => x.bytes):n0} bytes allocated by rules and views together, {collections} collections");
        // The two slowest frames by wall time and the two by thread time. Union drops those that
        // are in both, so two to four lines come out.
        foreach (var frame in frames.OrderByDescending(static x => x.wall).Take(2).Union(frames.OrderByDescending(static x => x.cpu).Take(2)))
            Console.WriteLine($"    frame {frame.number,3}: wall {frame.wall,5:f2} ms, thread {frame.cpu,5:f2} ms, {frame.bytes,7:n0} bytes "
                + $"(drawing {frame.drawing:f2}, compiling {frame.compiling:f2}, collecting {frame.collecting:f2})");
    }

    private static bool check(string what, double milliseconds)
    {
        Console.WriteLine($"  {(milliseconds <= mostMilliseconds ? "good" : "BAD ")} {what}: {milliseconds:f2} ms (at most {mostMilliseconds})");
        return milliseconds <= mostMilliseconds;
    }
}
