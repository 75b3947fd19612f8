using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>A variant of a thing in a room was bought.</summary>
public sealed class AnimationCreditsSpentEvent(int sessionId, int levelId, int levelVersion, TrackingRoomData? room)
    : CurrencyEvent(TrackingEventType.ANIMATION_CREDITS_SPENT, sessionId, levelId, levelVersion)
{
    public int roomType = room == null ? 0 : 1;
    public int roomId = room?.roomId ?? 0;
    public int animationCreditsSpent, animationCreditsBalance;

    protected override void fill(TrackingCurrencyData data) =>
        (animationCreditsSpent, animationCreditsBalance) = (data.animationCreditsSpent, data.animationCreditsBalance);
}
