using System.Numerics;
using SDL;
using Velmora.Engine;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Tests.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Game.App.Scenes;

[Collection(nameof(Alone))]
public sealed class CurtainTests
{
    [Fact]
    public void closedCurtainsWaitForNoPictureAndOpenOnAllOfThem()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        // A late game shows only each fourth of its frames.
        const int FRAMES = 5;
        var (frames, isWaiting) = (0, new bool[2]);
        GameWindow.run(new WindowOptions { width = 640, height = 480 }, new WorldOptions(), world =>
        {
            GameSession.enableUnitTests();
            new SceneObject("Main Camera").add<Camera>();
            var canvas = new SceneObject("Canvas").add<Canvas>().transform;
            SceneObject[] scenes = [add("lobby_house"), add("lobby_lawn")];
            var left = new SceneObject("Left", new SceneObject("Curtains", canvas).add<SceneTransitionScreen>().transform);
            left.add<Image>();
            world.onPhase(FramePhase.EndOfFrame, () =>
            {
                var at = frames / FRAMES;
                isWaiting[at] |= Velmora.Engine.Drawing.current.latePictures > 0;
                if (frames++ % FRAMES == 0)
                {
                    scenes[at].setActive(true);
                    left.transform.anchoredPosition = new Vector2(-at, 0);
                }
                if (frames == FRAMES * scenes.Length)
                    world.quit();
            });

            SceneObject add(string picture)
            {
                var scene = new SceneObject(picture, canvas, active: false);
                scene.transform.isRect = true;
                scene.transform.sizeDelta = new Vector2(300, 300);
                scene.add<Image>().sprite = Sprites.load("Textures/UI/Lobby/" + picture);
                return scene;
            }
        });
        Assert.Equal([false, true], isWaiting);
    }
}
