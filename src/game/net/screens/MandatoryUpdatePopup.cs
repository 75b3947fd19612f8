using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Device;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>Sends the player to the store. It stays, since this build can't be played any more.</summary>
public sealed class MandatoryUpdatePopup : BasePopup
{
    [Field] private readonly Label? _notes = null;
    [Field] private readonly SceneObject? _updateButton = null;

    private static bool hasStorePage => Uri.TryCreate(EnvironmentLinks.MARKET_URL, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps;

    public override void playHiddingSoundEffect()
    {
    }

    public void onUpdateClicked()
    {
        if (hasStorePage)
            Browser.open(EnvironmentLinks.MARKET_URL);
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        _updateButton?.setActive(hasStorePage);
        if (_notes != null && GameSession.getModel()?.getContext<MandatoryUpdateContext>(MandatoryUpdateContext.NAME) is { } context)
            _notes.text = context.updateText;
    }

    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
