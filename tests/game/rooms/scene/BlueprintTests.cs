using SDL;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Tests.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Game.Rooms.Scene;

[Collection(nameof(Alone))]
public sealed class BlueprintTests
{
    /// <summary>It is rolled out when its pictures are there, and by then the player may have closed it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void comesUnlessItIsClosedBefore(bool isClosed)
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        // So long a worker may take that has to wait for its turn.
        const int MOMENT = 60;
        var (frames, isSeen) = (0, false);
        GameWindow.run(new WindowOptions { width = 640, height = 480 }, new WorldOptions(), world =>
        {
            GameSession.enableUnitTests();
            new SceneObject("Main Camera").add<Camera>();
            var room = new SceneObject("Room").add<RoomPrefab>();
            _ = new SceneObject(RoomConstants.FURNITURE_KEY, room.transform);
            new SceneObject(RoomConstants.BLUEPRINT_KEY, room.transform).add<SpriteRenderer>().sprite =
                Sprites.load("Textures/UI/Lobby/lobby_house");
            room.create(new RoomConfig());
            world.onPhase(FramePhase.EndOfFrame, () =>
            {
                if (++frames == 3)
                {
                    room.showBlueprint(0);
                    if (isClosed)
                        room.hideBlueprint();
                }
                else if (frames == MOMENT)
                {
                    isSeen = room.bluePrint![0].enabled;
                    world.quit();
                }
            });
        });
        Assert.Equal(!isClosed, isSeen);
    }
}
