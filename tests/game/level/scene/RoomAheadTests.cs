using SDL;
using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Game.Rooms.Scene;
using Velmora.Tests.Engine;
using Xunit;
using static SDL.SDL3;

namespace Velmora.Tests.Game.Level.Scene;

[Collection(nameof(Alone))]
public sealed class RoomAheadTests
{
    [Fact]
    public void where_a_click_leads_out_of_a_level_the_room_is_ready()
    {
        Hint.set(SDL_HINT_VIDEO_DRIVER, "dummy");
        // So long a worker may take that has to wait for its turn.
        const int MOMENT = 60;
        var (frames, late) = (0, 0);
        GameWindow.run(new WindowOptions { width = 640, height = 480 }, new WorldOptions(), world =>
        {
            new SceneObject("Main Camera").add<Camera>();
            var room = new SceneObject("Room", active: false);
            room.add<RoomPrefab>();
            new SceneObject("House", room.transform).add<SpriteRenderer>().sprite = Sprites.load("Textures/UI/Lobby/lobby_house");
            new SceneObject("Way out").add<RoomAhead>();
            world.onPhase(FramePhase.EndOfFrame, () =>
            {
                late = Math.Max(late, Velmora.Engine.Drawing.current.latePictures);
                if (++frames == MOMENT)
                    room.setActive(true);
                else if (frames == MOMENT + 10)
                    world.quit();
            });
        });
        Assert.Equal(0, late);
    }
}
