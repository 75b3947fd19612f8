namespace Velmora.Spare.Rooms;

/// <summary>The episode that a room has reached. Nothing reads it today.</summary>
public sealed class EpisodeEntity
{
    public int roomIndex;
    public string roomName = "";
    public int currentEpisodeIndex;
}
