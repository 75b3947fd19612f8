namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>The triggers with which the gift of an event comes in. Null stands for the usual one.</summary>
/// <param name="inPlace">The popup's, when the gift appears in its place.</param>
/// <param name="flown">The popup's, when the gift flies in from another screen.</param>
/// <param name="giftFlown">The gift's own then; empty leaves it as it is.</param>
/// <param name="lookDelay">Seconds until the gift can be seen.</param>
public sealed record GiftEntrance(string? inPlace, string? flown, string? giftFlown, float lookDelay = 0)
{
    /// <summary>One trigger for the popup and the gift, wherever that comes from.</summary>
    public GiftEntrance(string? trigger) : this(trigger, trigger, trigger)
    {
    }
}
