using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Offers the login with a reward; it shows the context "facebook".</summary>
public sealed class FacebookLoginPopup : UnclosablePopup
{
    protected override bool comesUnasked => true;
}
