using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Level.Scene;

/// <summary>
/// Has the room ready as long as it is on itself: it stands where a click leads out of the level. Nobody has seen the room for long then.
/// </summary>
public sealed class RoomAhead : Component
{
    protected override void onEnabled() => run(Pictures.keep(static () => RoomPrefab.find()?.preparePictures() ?? Task.CompletedTask));
}
