namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Makes a save fit a room that has changed since it was written.</summary>
public interface IRoomSaveConfigHandler
{
    void init(RoomConfig cnfg, RoomSave save);

    void compare();
}
