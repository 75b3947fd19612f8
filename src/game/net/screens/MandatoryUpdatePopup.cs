using System.Diagnostics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>Sends the player to the store. It stays, since this build can't be played any more.</summary>
public sealed class MandatoryUpdatePopup : BasePopup
{
    [Field] private readonly Label? _notes = null;

    public override void playHiddingSoundEffect()
    {
    }

    public void onUpdateClicked()
    {
        if (!Uri.TryCreate(EnvironmentLinks.MARKET_URL, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
            return;
        try
        {
            Process.Start(new ProcessStartInfo(address.ToString()) { UseShellExecute = true })?.Dispose();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.error($"[MandatoryUpdatePopup] the store can't be opened: {error.Message}");
        }
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        if (_notes != null && GameSession.getModel()?.getContext<MandatoryUpdateContext>(MandatoryUpdateContext.NAME) is { } context)
            _notes.text = context.updateText;
    }

    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
