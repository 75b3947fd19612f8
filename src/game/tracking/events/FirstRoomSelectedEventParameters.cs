namespace Velmora.Game.Tracking.Events;

/// <summary>Which room was chosen first, and among which.</summary>
public sealed class FirstRoomSelectedEventParameters
{
    /// <summary>How many rooms came into view only by scrolling.</summary>
    public int additionalRoomsNumber;

    public int roomId;

    /// <summary>The rooms that the player has seen.</summary>
    public List<int> rooms = [];
}
