using SDL;
using Velmora.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Engine.Window;

[Collection(nameof(Alone))]
public sealed class BuildingInStepsTests
{
    /// <summary>Two steps in one picture would make it late twice, and a frame in between would find what is only half built.</summary>
    [Fact]
    public void what_a_late_game_builds_in_steps_has_a_picture_for_each_and_no_frame_comes_in_between()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        var (pictures, isLate) = (0, false);
        var steps = new List<(int picture, long frame)>();
        World world = null!;
        var options = new WindowOptions
        {
            width = 480,
            height = 360,
            onFrameCost = _ =>
            {
                Thread.Sleep(60);
                if (++pictures == 100)
                    world.quit();
            },
        };
        GameWindow.run(options, new WorldOptions(), started =>
        {
            world = started;
            var camera = new SceneObject("Main Camera").add<Camera>();
            build(camera).forget();
        });
        Assert.True(isLate);
        Assert.Equal(Enumerable.Range(steps[0].picture, 9), steps.Select(static x => x.picture));
        // The first one has begun where its own picture couldn't end any more.
        Assert.Equal(Enumerable.Range((int)steps[1].frame, 8), steps.Skip(1).Select(static x => (int)x.frame));

        async Task build(Component camera)
        {
            while (!isLate)
            {
                var last = pictures;
                await Delay.frame();
                isLate = pictures == last && pictures > 3;
            }
            await Delay.endOfFrame();
            foreach (var phase in new[] { FramePhase.Input, FramePhase.AfterFrame, FramePhase.Input, FramePhase.Waits })
            {
                note();
                await Delay.picture(phase);
            }
            note();
            await Delay.endOfFrame();
            await Delay.picture();
            camera.run(goOn());
        }

        IEnumerator<Wait> goOn()
        {
            for (var i = 0; i < 4; i++)
            {
                note();
                yield return Wait.picture;
            }
            world.quit();
        }

        void note() => steps.Add((pictures, world.clock.frame));
    }
}
