using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>Says that a room could not be loaded. Whoever shows it registers what its buttons do.</summary>
public sealed class AssetLoadErrorPopup : ClosablePopup
{
    /// <summary>The context with the commands of the two buttons.</summary>
    public const string CONTEXT = "assetLoadError";

    public void onRetryClicked() => GameSession.getModel().runCommand(CONTEXT + ".retry");

    public void onGiveUpClicked() => GameSession.getModel().runCommand(CONTEXT + ".close");

    /// <summary>There is no room behind it, so a click beside it gives up too.</summary>
    public override void onCloseClicked()
    {
        base.onCloseClicked();
        if (GameSession.getModel()?.getContext(CONTEXT) != null)
            onGiveUpClicked();
    }
}
