using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>Cheers an unpacked box, and is gone when its animation ends.</summary>
public sealed class BoxUnpackedPopup : UnclosablePopup
{
    /// <summary>The popup manager has to hear of it, or it would count the popup as open for ever.</summary>
    public void animationEnded() => hiddingComplete();
}
