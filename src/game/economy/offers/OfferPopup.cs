using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Offers;

/// <summary>The two packs of the double offer, side by side.</summary>
public sealed class OfferPopup : ClosablePopup, IAnimatedPopup
{
    public override void setContentData() => showFakeWalletBar(this);
}
