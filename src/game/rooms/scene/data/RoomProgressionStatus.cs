namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far a room is.</summary>
public enum RoomProgressionStatus
{
    /// <summary>Another room has to be finished first.</summary>
    Locked = 1,

    Open = 2,
    InProgress = 3,

    /// <summary>All is open, and all that moves is bought.</summary>
    Complete = 4,
}
