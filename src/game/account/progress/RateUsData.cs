/*
 * Keeps the answer as a single nullable value, where null means that the question was never shown.
 * Each setter overwrites what was there, so after a rating neither isShownOnce nor isShownTwice
 * holds.
 */
using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>How the player answered when asked to rate the game.</summary>
[KeepsUnknown]
public sealed class RateUsData : IEquatable<RateUsData>
{
    [OmitNull] public RateValue? rateUsValue;

    public enum RateValue
    {
        ReadOnce = 0,
        ReadTwice = 1,
        LowRating = 2,
        HighRating = 3,
    }

    public bool isNeverShown() => rateUsValue == null;

    public bool isShownOnce() => rateUsValue == RateValue.ReadOnce;

    public bool isShownTwice() => rateUsValue == RateValue.ReadTwice;

    /// <summary>
    /// Doesn't look at the present value: called after a rating, it would replace that rating.
    /// </summary>
    public void rateUsShownOnce() => rateUsValue = RateValue.ReadOnce;

    public void rateUsShownTwice() => rateUsValue = RateValue.ReadTwice;

    public void setLowRating() => rateUsValue = RateValue.LowRating;

    public void setHighRating() => rateUsValue = RateValue.HighRating;

    public bool Equals(RateUsData? other) => other != null && rateUsValue == other.rateUsValue;
}
