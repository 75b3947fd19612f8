using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Window;

public sealed class FramePacerTests
{
    [Theory]
    [InlineData(60, 60, 1)]
    [InlineData(59.94, 60, 1)]
    [InlineData(60, 30, 0.5)]
    [InlineData(120, 60, 0.5)]
    [InlineData(144, 60, 60 / 144.0)]
    [InlineData(30, 60, 2)]
    [InlineData(0, 60, 1)]
    public void an_even_display_gets_even_frames_however_uneven_the_calls(double refresh, int rate, double framesEach)
    {
        var pacer = new FramePacer(refresh);
        var chance = new Chance(1);
        var counts = new List<int>();
        var real = 1 / (refresh == 0 ? 60 : refresh);
        for (var i = 0; i < 1200; i++)
            counts.Add(pacer.next(real * (1 + (i % 2 == 0 ? 1 : -1) * 0.2 * chance.unit()), rate));
        Assert.InRange(counts.Max() - counts.Min(), 0, framesEach == Math.Floor(framesEach) ? 0 : 1);
        Assert.Equal(framesEach, counts.Average(), 0.005);
    }

    [Fact]
    public void a_hitch_is_caught_up_with_four_frames_at_most_and_then_forgotten()
    {
        var pacer = new FramePacer(60);
        Assert.Equal(3, pacer.next(3 / 60.0, 60));
        Assert.Equal(4, pacer.next(2, 60));
        Assert.Equal(1, pacer.next(1 / 60.0, 60));
    }

    [Theory]
    [InlineData(60, true, 30)]
    [InlineData(60, false, 15)]
    [InlineData(144, true, 29)]
    [InlineData(30, false, 15)]
    public void a_game_at_rest_shows_fewer_pictures_and_keeps_its_speed(double refresh, bool hasFocus, int pictures)
    {
        var pacer = new FramePacer(refresh);
        var chance = new Chance(1);
        var (frames, shown, time) = (0, 0, 0.0);
        for (; time < 20; shown++)
        {
            var periods = pacer.periodsToNextPicture(isCalm: true, hasFocus);
            // On a busy machine some come a whole period late.
            var elapsed = (periods + (chance.unit() < 0.1 ? 1 : 0)) * pacer.period;
            frames += pacer.next(elapsed, 60, periods);
            time += elapsed;
        }
        Assert.InRange(frames / time, 59.5, 60.5);
        Assert.InRange(shown / time, pictures * 0.9, pictures * 1.01);
        Assert.Equal(1, pacer.periodsToNextPicture(isCalm: false, hasFocus: true));
    }

    [Fact]
    public void a_display_that_is_faster_than_it_says_does_not_speed_up_the_game()
    {
        var pacer = new FramePacer(60);
        var frames = 0;
        for (var i = 0; i < 750; i++)
            frames += pacer.next(1 / 75.0, 60);
        Assert.InRange(frames, 590, 610);
    }

    [Theory]
    [InlineData(1440, 1080, 0, 0, 1440, 1080)]
    [InlineData(1920, 870, 0, 0, 1920, 870)]
    [InlineData(3000, 900, 500, 0, 2000, 900)]
    [InlineData(1000, 1000, 0, 125, 1000, 750)]
    [InlineData(0, 0, 0, 0, 1, 1)]
    public void odd_windows_get_bars(int windowWidth, int windowHeight, int left, int top, int width, int height) =>
        Assert.Equal(new ViewArea(left, top, width, height), ViewArea.fit(windowWidth, windowHeight));
}
