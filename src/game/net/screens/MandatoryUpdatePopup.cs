using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Device;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <summary>Sends the player to the store. It stays, since this build can't be played any more.</summary>
public sealed class MandatoryUpdatePopup : BasePopup
{
    private const float HEIGHT = 880;
    private const float HEIGHT_OF_NEWS = 260;
    private const float HEIGHT_OF_BUTTON = 120;

    [Field] private readonly Transform? _panel = null;
    [Field] private readonly SceneObject? _news = null;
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
        fit(_notes?.text.Length > 0);
    }

    /// <summary>Where nothing is told of what is new, the panel has no room for it.</summary>
    private void fit(bool hasNews)
    {
        _news?.setActive(hasNews);
        _panel?.sizeDelta = new Vector2(_panel.sizeDelta.X, hasNews ? HEIGHT : HEIGHT - HEIGHT_OF_NEWS - (hasStorePage ? 0 : HEIGHT_OF_BUTTON));
    }

    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
