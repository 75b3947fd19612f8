namespace Velmora.Spare.Rooms;

/// <summary>A message of the room that nobody sends or hears today.</summary>
public static class RoomSceneEvents
{
    public const string START_LEVEL = "startLevel";
}
