using System.Numerics;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Economy.Rewards.Lists;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>The way of a reward's entry to its meter. Its steps go by the clock, so that it ends also when its view is gone.</summary>
public static class EntryFlight
{
    public const float FOLD_TIME = 0.25f;
    public const float FLY_TIME = 0.7f;
    public const float ICON_HIDE_TIME = 0.725f;

    private const int PATH_POINTS = 15;

    /// <param name="moved">What flies.</param>
    /// <param name="end">Where to.</param>
    /// <param name="bend">How far to the left of the straight way the curve is pulled.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="ease">How it gains speed.</param>
    public static void flyInArc(this Transform moved, Vector3 end, float bend, float seconds, Ease ease)
    {
        var start = moved.position;
        var left = new Vector3(start.Y - end.Y, end.X - start.X, 0);
        var pull = (start + end) / 2 + (left.Length() < 0.00001f ? Vector3.Zero : Vector3.Normalize(left) * bend);
        var curve = new Bezier { firstHelpPoint = pull, secondHelpPoint = pull };
        moved.tweenPath(curve.getPath(start, end, PATH_POINTS), seconds).ease(ease).inRealTime();
    }

    public static void takeOff(AnimatedRewardItemContext entry, RewardFlyHelper helper, float bend, Ease ease,
        PendingCalls calls, Action? onArrived)
    {
        entry.trigger = "showTrail";
        entry.resetTrigger = "hidePanels";
        // What has no place on this screen fades where it stands.
        if (helper.hasTarget(entry) && entry.getTransform?.Invoke() is { } moved)
            moved.flyInArc(helper.getTargetPosition(entry), bend, FLY_TIME, ease);
        if (onArrived != null)
            calls.after(FLY_TIME, onArrived);
        calls.after(ICON_HIDE_TIME, () =>
        {
            entry.trigger = "hideIcon";
            entry.resetTrigger = "showTrail";
            helper.updateBarValues(entry);
        });
    }
}
