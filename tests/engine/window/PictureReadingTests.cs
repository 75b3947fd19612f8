using System.Collections.Concurrent;
using System.Diagnostics;
using SDL;
using SkiaSharp;
using Velmora.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Engine.Window;

/// <summary>Workers read pictures while the game goes on, and much can happen until these are there.</summary>
[Collection(nameof(Alone))]
public sealed unsafe class PictureReadingTests
{
    /// <summary>Too much to be read in the frame that needs it first.</summary>
    private const int LARGE = 600;

    /// <summary>Little enough to be read long before it is needed.</summary>
    private const int SMALL = 300;

    private const int MEGABYTE = 1 << 20;

    private sealed class Way : Component
    {
        internal Func<Task> bring = null!;

        protected override void onFirstFrame() => run(Velmora.Engine.Pictures.keep(bring));
    }

    private static int late => Velmora.Engine.Drawing.current.latePictures;

    /// <summary>A frame has the time to read one of the smaller ones itself, and no more.</summary>
    [Theory]
    [InlineData(LARGE, 0)]
    [InlineData(400, 1)]
    public void all_pictures_come_also_if_there_are_more_than_are_read_at_once(int side, int inFirstFrame)
    {
        const int COUNT = 12;
        var file = Drawing.Pictures.file(side, SKColors.Red);
        var set = new PictureSet(Drawing.Pictures.index(COUNT, side), _ => file);
        var (most, last) = (0, 0);
        play(pictures =>
        {
            if (pictures == 2)
                show(set, COUNT);
            last = late;
            most = Math.Max(most, last);
            return most > 0 && last == 0;
        });
        Assert.Equal((COUNT - inFirstFrame, 0), (most, last));
    }

    [Fact]
    public void a_small_picture_is_there_in_the_frame_that_needs_it()
    {
        const int COUNT = 5, SIDE = 400;
        var file = Drawing.Pictures.file(SIDE, SKColors.Red);
        var set = new PictureSet(Drawing.Pictures.index(COUNT, SIDE), _ => file);
        var most = 0;
        play(pictures =>
        {
            most = Math.Max(most, late);
            show(set, Math.Min(pictures, COUNT));
            return pictures > COUNT;
        });
        Assert.Equal(0, most);
    }

    [Fact]
    public void what_is_seen_is_read_before_what_may_be_seen_one_day()
    {
        const int AHEAD = 40;
        const string SEEN = "seen";
        byte[] small = Drawing.Pictures.file(SMALL, SKColors.Red), large = Drawing.Pictures.file(LARGE, SKColors.Red);
        using var mayCome = new ManualResetEventSlim();
        var order = new ConcurrentQueue<string>();
        play(pictures =>
        {
            if (pictures == 2)
            {
                var seen = new PictureInfo { path = SEEN, width = LARGE, height = LARGE };
                Sprites.use(new PictureIndex([.. Drawing.Pictures.index(AHEAD, SMALL).all, seen]), new PictureReader(name =>
                {
                    order.Enqueue(name);
                    mayCome.Wait();
                    return name == PictureReader.nameOf(SEEN, 1) ? large : small;
                }));
                for (var i = 0; i < AHEAD; i++)
                    Sprites.load("" + i);
                new SceneObject(SEEN).add<SpriteRenderer>().sprite = Sprites.load(SEEN);
            }
            else if (pictures == 3)
                mayCome.Set();
            return pictures > 3 && !World.current.loop.hasPendingWork;
        });
        // Some have begun before it, and others may overtake it on another thread.
        Assert.InRange(order.ToList().IndexOf(PictureReader.nameOf(SEEN, 1)), 1, AHEAD / 2);
    }

    [Fact]
    public void what_may_be_seen_one_day_takes_only_so_much_room_until_there_is_some_again()
    {
        const int COUNT = 240, LATER = 80, AT_ONCE = 20;
        var file = Drawing.Pictures.file(SMALL, SKColors.Red);
        var (wanted, read, readBefore, bytes) = (0, 0, 0, 0L);
        play(pictures =>
        {
            if (pictures == 2)
                Sprites.use(Drawing.Pictures.index(COUNT + LATER, SMALL), new PictureReader(_ =>
                {
                    Interlocked.Increment(ref read);
                    return file;
                }));
            if (pictures < 2 || World.current.loop.hasPendingWork)
                return false;
            // Each drawing puts at least one onto a page.
            for (var i = 0; i < AT_ONCE; i++)
                using (Screenshot.take(10, 10)) { }
            if (wanted == COUNT)
            {
                bytes = Velmora.Engine.Drawing.current.pageBytes;
                readBefore = read;
                // Nobody has seen them, and they go.
                pass(seconds: 15);
            }
            for (var i = 0; i < AT_ONCE && wanted < COUNT + LATER; i++)
                Sprites.load("" + wanted++);
            return wanted == COUNT + LATER;
        });
        Assert.InRange(bytes, 40 * MEGABYTE, 80 * MEGABYTE);
        Assert.InRange(readBefore, 1, COUNT - 1);
        Assert.InRange(read - readBefore, LATER / 2, LATER);
    }

    /// <summary>Else it would stay blurred.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void a_picture_is_sharp_also_if_the_window_grows_after_it_was_read_or_before(bool isRead)
    {
        using var mayCome = new ManualResetEventSlim();
        var set = slowPictures(mayCome, 1);
        var seen = SKColors.Empty;
        play(pictures =>
        {
            if (pictures == 2)
                show(set, 1);
            else if (pictures == 3)
            {
                if (isRead)
                {
                    mayCome.Set();
                    // It then lies ready for the next drawing.
                    Thread.Sleep(100);
                }
                using var windows = SDL_GetWindows()!;
                SDL_SetWindowSize(windows[0], 1920, 1440);
            }
            else if (pictures == 5)
                mayCome.Set();
            if (pictures <= 5 || late > 0)
                return false;
            using var screen = Screenshot.take();
            seen = screen.pixels.GetPixel(screen.width / 2, screen.height / 2);
            return true;
        });
        Assert.Equal(SKColors.Lime, seen);
    }

    [Fact]
    public void pictures_come_also_if_the_gpu_was_lost_while_they_were_read()
    {
        // Some of them have yet to wait for a reader.
        const int COUNT = 6;
        using var mayCome = new ManualResetEventSlim();
        var set = slowPictures(mayCome, COUNT);
        SceneObject shown = null!;
        var last = -1;
        play(pictures =>
        {
            if (pictures == 2)
                shown = show(set, COUNT);
            else if (pictures == 3)
            {
                // The first drawing after it reads at once what it needs.
                shown.setActive(false);
                Velmora.Engine.Drawing.current.restart();
            }
            else if (pictures == 5)
                mayCome.Set();
            else if (pictures > 5 && shown.activeSelf)
                last = late;
            else if (pictures > 5 && !World.current.loop.hasPendingWork)
                shown.setActive(true);
            return last == 0;
        });
        Assert.Equal(0, last);
    }

    /// <summary>As of a room that is left, and still to be seen until the curtains have closed.</summary>
    [Fact]
    public void a_picture_that_is_let_go_of_while_it_is_read_comes_and_stays_for_as_long_as_it_is_in_sight()
    {
        using var mayCome = new ManualResetEventSlim();
        var set = slowPictures(mayCome, 1);
        SceneObject shown = null!;
        var (last, left) = (-1, -1L);
        play(pictures =>
        {
            if (pictures == 2)
                shown = show(set, 1);
            else if (pictures == 3)
            {
                set.release();
                mayCome.Set();
            }
            else if (pictures > 3)
                last = late;
            if (last != 0)
                return false;
            shown.setActive(false);
            pass(seconds: 12);
            left = Velmora.Engine.Drawing.current.pageBytes;
            return true;
        });
        Assert.Equal((0, 0), (last, left));
    }

    [Fact]
    public void pictures_that_were_brought_ahead_are_still_there_some_seconds_later()
    {
        const int COUNT = 8;
        var file = Drawing.Pictures.file(LARGE, SKColors.Red);
        var set = new PictureSet(Drawing.Pictures.index(COUNT, LARGE), _ => file);
        Task? bringing = null;
        var (areShown, last) = (false, -1);
        play(pictures =>
        {
            if (areShown)
                last = late;
            else if (pictures == 2)
                bringing = Sprites.prepare(Enumerable.Range(0, COUNT).Select(i => set.load("" + i)));
            else if (bringing is { IsCompleted: true })
            {
                pass(seconds: 4);
                show(set, COUNT);
                areShown = true;
            }
            return last >= 0;
        });
        Assert.Equal(0, last);
    }

    [Fact]
    public void pictures_to_which_a_click_may_lead_stay_for_as_long_as_it_may()
    {
        const int COUNT = 8;
        var file = Drawing.Pictures.file(LARGE, SKColors.Red);
        var set = new PictureSet(Drawing.Pictures.index(COUNT, LARGE), _ => file);
        var bringing = Task.CompletedTask;
        var (brought, passed, last) = (0, 0, -1);
        play(pictures =>
        {
            if (pictures == 2)
                new SceneObject("Way").add<Way>().bring = () =>
                {
                    brought++;
                    return bringing = Sprites.prepare(Enumerable.Range(0, COUNT).Select(i => set.load("" + i)));
                };
            if (passed == 3)
                last = late;
            else if (passed < brought && bringing.IsCompleted)
            {
                pass(seconds: 6);
                if (++passed == 3)
                    show(set, COUNT);
            }
            return last >= 0;
        });
        Assert.Equal(0, last);
    }

    [Fact]
    public void who_waits_for_pictures_hears_of_all_also_if_one_was_seen_before_its_turn()
    {
        // More than are read at once.
        const int COUNT = 12;
        const string LAST = "11";
        var file = Drawing.Pictures.file(SMALL, SKColors.Red);
        using var mayCome = new ManualResetEventSlim();
        var set = new PictureSet(Drawing.Pictures.index(COUNT, SMALL), name =>
        {
            if (name != PictureReader.nameOf(LAST, 1))
                mayCome.Wait();
            return file;
        });
        Task? bringing = null;
        play(pictures =>
        {
            if (pictures == 2)
            {
                bringing = Sprites.prepare(Enumerable.Range(0, COUNT).Select(i => set.load("" + i)));
                new SceneObject(LAST).add<SpriteRenderer>().sprite = set.load(LAST);
            }
            else if (pictures == 4)
                mayCome.Set();
            return bringing is { IsCompleted: true };
        });
        Assert.True(bringing!.IsCompleted);
    }

    /// <summary>Does something after each picture of a window until that answers true, or for some seconds.</summary>
    private static void play(Func<int, bool> afterPicture)
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        var (pictures, start) = (0, Stopwatch.GetTimestamp());
        var options = new WindowOptions
        {
            width = 640,
            height = 480,
            onFrameCost = _ =>
            {
                if (afterPicture(++pictures) || Stopwatch.GetElapsedTime(start).TotalSeconds > 20)
                    World.current.quit();
            },
        };
        GameWindow.run(options, new WorldOptions(), static _ => new SceneObject("Main Camera").add<Camera>());
    }

    /// <summary>Draws as often as in so many seconds.</summary>
    private static void pass(int seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
            using (Screenshot.take(10, 10)) { }
    }

    private static SceneObject show(PictureSet set, int count)
    {
        var all = new SceneObject("All");
        for (var i = 0; i < count; i++)
            new SceneObject("" + i, all.transform).add<SpriteRenderer>().sprite = set.load("" + i);
        return all;
    }

    /// <summary>Red ones, green at double size. To read them takes until they may come.</summary>
    private static PictureSet slowPictures(ManualResetEventSlim mayCome, int count)
    {
        byte[] single = Drawing.Pictures.file(LARGE, SKColors.Red), doubled = Drawing.Pictures.file(2 * LARGE, SKColors.Lime);
        return new PictureSet(Drawing.Pictures.index(count, LARGE), name =>
        {
            mayCome.Wait();
            return name.Contains('@') ? doubled : single;
        });
    }
}
