/*
 * Measures what the engine adds to the bare cost of a picture. run builds LevelScene, lets it
 * settle for 30 frames, and gives the engine's draw list to a BareLoop, which draws the same quads
 * on the same surface. Each round then times the world's frame, the engine's drawing and the bare
 * loop one after another, so that a slow spell of the machine touches them alike. The result is
 * true when the checks made are within their limits.
 */
using System.Diagnostics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Bench.Drawing;

/// <summary>Draws a busy level through the engine and the same quads by a bare loop, turn by turn, and compares.</summary>
internal static class DrawingBenchmark
{
    private const int rounds = 400;
    private const double mostTimes = 1.3, mostMilliseconds = 3;
    private const long mostBytes = 1024;

    internal static bool run()
    {
        using var world = new World();
        var presenter = HiddenWindow.open();
        var drawing = Velmora.Engine.Drawing.current;
        // The device has to be chosen before createSurface, which takes the surface from whatever
        // device the drawing has by then.
        if (presenter != null)
            drawing.useDevice(presenter.device);
        LevelScene.build();
        using var surface = drawing.device.createSurface(Screen.width, Screen.height);
        var canvas = surface.Canvas;
        // Work done once, such as compiling and first loads, should be over before the list is
        // taken and the clock starts.
        for (var i = 0; i < 30; i++)
        {
            world.frame();
            drawing.drawWorld(canvas);
            drawing.device.flush();
        }
        var bare = new BareLoop(drawing.listWorld());
        save(drawing, surface, bare);

        var engineTimes = new double[rounds];
        var bareTimes = new double[rounds];
        var frameTimes = new double[rounds];
        long bytes = 0;
        for (var i = 0; i < rounds; i++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            frameTimes[i] = time(world.frame);
            engineTimes[i] = time(() => drawing.drawWorld(canvas), drawing);
            // The first 200 rounds count as 0, as arrays and caches may still grow in them. After
            // that the worst round counts, not the mean. The reading comes before the bare loop
            // runs, so what that allocates stays out.
            bytes = Math.Max(bytes, i < rounds / 2 ? 0 : GC.GetAllocatedBytesForCurrentThread() - allocated);
            bareTimes[i] = time(() => drawBare(canvas, bare), drawing);
        }
        // Takes the value a quarter of the way up the sorted times: with 400 rounds, the one at
        // index 100.
        double frame = typical(frameTimes), engine = typical(engineTimes), least = typical(bareTimes);
        Console.WriteLine(
            $"drawing a level on the {(presenter == null ? "processor" : "GPU")}: {bare.quads} quads in {bare.batches} batches");
        var isGood = check("engine against bare loop", engine / least, mostTimes, "times");
        if (presenter != null)
            isGood &= check("the game's frame and its drawing", frame + engine, mostMilliseconds, "ms");
        // The &= doesn't stop at a failed check, so each figure is still printed.
        isGood &= check("allocated in a steady frame", bytes, mostBytes, "bytes");
        Console.WriteLine($"  frame {frame:f3} ms, drawing {engine:f3} ms, bare loop {least:f3} ms");
        return isGood;
    }

    private static double time(Action draw, Velmora.Engine.Drawing? drawing = null)
    {
        var start = Stopwatch.GetTimestamp();
        draw();
        // Without the flush, drawing calls could still be queued when the clock is read, and their
        // cost would fall on the next measurement.
        drawing?.device.flush();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static bool check(string what, double value, double most, string unit)
    {
        Console.WriteLine($"  {(value <= most ? "good" : "BAD ")} {what}: {value:0.##} {unit} (at most {most})");
        return value <= most;
    }

    // What other programs take from the machine only ever adds time.
    private static double typical(double[] values) => values.Order().ElementAt(values.Length / 4);

    private static void drawBare(SKCanvas canvas, BareLoop bare)
    {
        // The same colour as the camera's background in LevelScene: 0.95, 0.87 and 0.8 of 255 are
        // about 242, 222 and 204. If one changes, so must the other, or the saved pictures differ.
        canvas.DrawColor(new SKColor(242, 222, 204));
        bare.draw(canvas);
    }

    // Both pictures, to see that the two really draw the same.
    private static void save(Velmora.Engine.Drawing drawing, SKSurface surface, BareLoop bare)
    {
        var folder = Path.Combine(Path.GetTempPath(), "velmora-bench");
        Directory.CreateDirectory(folder);
        surface.Canvas.Clear(SKColors.Black);
        drawing.drawWorld(surface.Canvas);
        write("engine.png");
        surface.Canvas.Clear(SKColors.Black);
        drawBare(surface.Canvas, bare);
        write("bare.png");

        void write(string name)
        {
            drawing.device.flush();
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(Path.Combine(folder, name), data.ToArray());
        }
    }
}
