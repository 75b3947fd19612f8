namespace Velmora.Game.Economy.Purchases;

/// <summary>
/// What a button says that something costs. New prices can come from the server at any time; a press then only shows the new one,
/// and so does the second click of a hasty player.
/// </summary>
public sealed class ShownPrice
{
    private const float SECONDS_TO_SEE = 0.5f;

    private object? _offer;
    private double _seenFrom;

    /// <summary>For whoever writes the button, each time.</summary>
    /// <param name="offer">The price, with all else that the player goes by.</param>
    public void show(object offer)
    {
        if (_offer != null && !offer.Equals(_offer))
            _seenFrom = World.current.clock.realTime + SECONDS_TO_SEE;
        _offer = offer;
    }

    /// <summary>Whether a press means that offer, and not the one that was there a moment ago.</summary>
    public bool isStill(object offer) => _offer == null || offer.Equals(_offer) && World.current.clock.realTime >= _seenFrom;
}
