using System.Numerics;
using SDL;
using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Tests.Engine;
using Velmora.Tests.Engine.Drawing;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Game.Level.Scene;

[Collection(nameof(Alone))]
public sealed class LastSightTests
{
    [Fact]
    public void aLevelIsStillSeenWhenItHasGoneAndThenNothingOfIt()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        var seen = new List<string>();
        var isLeft = true;
        GameWindow.run(new WindowOptions { width = 640, height = 480 }, new WorldOptions(), world =>
        {
            new SceneObject("Main Camera").add<Camera>();
            var level = new SceneObject("Level").add<SpriteRenderer>();
            level.sprite = Engine.Drawing.Pictures.plain(0xFFFF0000);
            var sight = new SceneObject("Last sight", new SceneObject("Canvas").add<Canvas>().transform, active: false);
            sight.transform.isRect = true;
            sight.transform.sizeDelta = new Vector2(640, 480);
            sight.add<Image>();
            var frames = 0;
            world.onPhase(FramePhase.EndOfFrame, () =>
            {
                if (++frames == 3)
                {
                    look();
                    sight.add<LastSight>().fadeOut();
                    level.sceneObject.setActive(false);
                    look();
                }
                else if (frames == 60)
                {
                    look();
                    isLeft = sight.isActive;
                    world.quit();
                }
            });
        });
        Assert.Equal(["FF0000", "FF0000", "000000"], seen);
        Assert.False(isLeft);

        void look()
        {
            using var screen = Screenshot.take(100, 100);
            seen.Add(screen.at(0, 0));
        }
    }
}
