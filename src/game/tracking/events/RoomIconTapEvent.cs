using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>The player has asked for the variants of the things in a room.</summary>
public sealed class RoomIconTapEvent(int sessionId, int levelId, int levelVersion, RoomIconTapData tap)
    : CurrencyEvent(TrackingEventType.ROOM_ICON_TAP, sessionId, levelId, levelVersion)
{
    public RoomIconType roomIconType = tap.roomIconType;
    public int roomId = tap.roomId, roomOrder = tap.roomOrder;
    public string? boxId = tap.boxId;
    public int coinsBalance, coinsSpent;

    /// <summary>Whether it was the button for all things or the icon over one.</summary>
    public enum RoomIconType
    {
        PALETTE_BUTTON = 1,
        PALETTE_ICON = 2,
    }

    protected override void fill(TrackingCurrencyData data) => (coinsBalance, coinsSpent) = (data.coinsBalance, data.coinsSpent);
}
