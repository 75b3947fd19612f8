using System.Numerics;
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
    private const float GAP = 16;

    [Field] private readonly Transform? _panel = null;
    [Field] private readonly SceneObject? _news = null;
    [Field] private readonly Label? _notes = null;
    [Field] private readonly SceneObject? _updateButton = null;

    private static bool hasStorePage =>
        Uri.TryCreate(EnvironmentLinks.MARKET_URL, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps;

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

    /// <summary>The panel has room for what it shows, and no more.</summary>
    private void fit(bool hasNews)
    {
        var button = hasStorePage ? HEIGHT_OF_BUTTON : 0;
        var news = 0f;
        _news?.setActive(hasNews);
        if (hasNews && _news != null && _notes != null)
        {
            _news.transform.offsetMin = new Vector2(_news.transform.offsetMin.X, GAP + button);
            news = Math.Min(_notes.transform.preferredSize().Y + GAP, HEIGHT_OF_NEWS);
        }
        _panel?.sizeDelta = new Vector2(_panel.sizeDelta.X, HEIGHT - HEIGHT_OF_NEWS - HEIGHT_OF_BUTTON + news + button);
    }

    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
