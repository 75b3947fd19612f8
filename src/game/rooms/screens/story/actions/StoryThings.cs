using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets stories call boxes and furniture by their names as well as by their ids.</summary>
internal static class StoryThings
{
    public static string idOf(string thing) =>
        thing.Length == 0
            ? ""
            : RoomSceneManager.findInstance()?.roomDataManager.currentRoomConfig.items.Find(
                item => item.name == thing && !item.id.Contains(RoomConstants.SPRITE_UNDERLINE_KEY))?.id ?? thing;
}
