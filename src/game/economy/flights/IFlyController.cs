namespace Velmora.Game.Economy.Flights;

/// <summary>Tells of small icons that carry an amount somewhere.</summary>
public interface IFlyController
{
    /// <summary>An icon has set out with so much.</summary>
    event Action<int>? ItemFlyStart;

    /// <summary>An icon has arrived with so much.</summary>
    event Action<int>? ItemFlyEnded;

    /// <summary>Raised a moment after the last icon has arrived.</summary>
    event Action? lastItemFlewOut;
}
