using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy.Purchases;
using Velmora.Game.Inbox;
using Velmora.Game.Net.Api;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Lives;

/// <summary>Shows the lives and the time to the next one, and sells a full set of them.</summary>
public sealed class MoreLivesPopup : ClosablePopup
{
    private const int interval = 1;

    /// <summary>How far the price moves aside for lives that cost nothing.</summary>
    private const float WAY_ASIDE = 156;

    private static readonly Vector2 _placeOfUnlimitedHeart = new(0, -120);

    [Field] private Label _buyButtonLabel = null!;
    [Field] private Label _timerText = null!;
    [Field] private SceneObject _timerPanel = null!;
    [Field] private Label _livesCountText = null!;
    [Field] private Label _headerText = null!;
    [Field] private Image _heartImage = null!;
    [Field] private SceneObject _buyButton = null!;
    [Field] private SceneObject? _crystalsWarning;
    [Field] private SceneObject? _freeLives;
    [Field] private Label? _freeLivesCount;

    private double _nextTimerUpdate;
    private bool _isListening;
    private ShownPrice _shownPrice = new();
    private Vector2? _usualPlaceOfHeart;

    private static bool isLoggedIn => GameSession.Instance is { isAuthProcessComplete: true };

    private static ILivesManager lives => GameSession.service<ILivesManager>();

    private static int refillPrice => GameSession.service<IConfigProvider>().getConfig<EconomyConfig>().livesBooster;

    // It takes the place of the level that the player has asked for.
    protected override bool comesUnasked => isLoggedIn && lives.getLives() < 1;

    public override void setContentData()
    {
        _livesCountText.text = GameSession.Instance!.GetLives().ToString();
        _shownPrice = new ShownPrice();
        showPrice();
        if (!lives.hasMaxLives())
            showFakeWalletBar(this);
    }

    public void buyClicked()
    {
        if (!isLoggedIn)
            return;
        if (!_shownPrice.isStill(refillPrice))
        {
            refresh();
            return;
        }
        GameSession.service<ILivesShopManager>().buyLives();
        // On the way to the shop nothing is answered yet: the player comes back here.
        if (isHidingNow)
            playHiddingSoundEffect();
        else
            onCloseClicked();
    }

    public override void onCloseClicked()
    {
        hideFakeWalletBar(this);
        base.onCloseClicked();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        GameSession.getServiceLocator().waitService<IClientServerAPI>(api => api.ensureAuthComplete(_ =>
        {
            if (exists(this) && isActiveAndEnabled)
                listen();
        }));
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        if (!_isListening)
            return;
        _isListening = false;
        if (GameSession.findService<ILivesManager>() is { } manager)
            manager.onLivesChanged -= onLivesChanged;
        if (GameSession.findService<ILivesShopManager>() is not { } shop)
            return;
        shop.onItemBought = (shop.onItemBought - onBought)!;
        shop.onNotEnoughMoney = (shop.onNotEnoughMoney - onNotEnoughMoney)!;
    }

    protected override void onPaused() => refreshAfterLogin();

    protected override void onResumed() => refreshAfterLogin();

    protected override void onFrame()
    {
        if (World.current.clock.time < _nextTimerUpdate)
            return;
        // Counted from the last due time: a frame's delay each second would in time skip one on the display.
        _nextTimerUpdate = Math.Max(_nextTimerUpdate + interval, World.current.clock.time);
        if (isLoggedIn)
            updateTimer();
    }

    private static ILocalizationManager texts => GameSession.service<ILocalizationManager>();

    private void listen()
    {
        if (_isListening)
            return;
        _isListening = true;
        lives.onLivesChanged += onLivesChanged;
        var shop = GameSession.service<ILivesShopManager>();
        shop.onItemBought += onBought;
        shop.onNotEnoughMoney += onNotEnoughMoney;
        refresh();
    }

    private void onLivesChanged(int now, int before) => refresh();

    private void onBought(int price)
    {
        hideFakeWalletBar(this);
        onSuccessClicked();
    }

    private void onNotEnoughMoney()
    {
        showShopPopup(this);
        hideWithoutAnswer();
    }

    private void refreshAfterLogin()
    {
        if (isLoggedIn)
            refresh();
    }

    private void showPrice()
    {
        _shownPrice.show(refillPrice);
        _buyButtonLabel.text = $"{texts.translate("buyAll")}  {RichTextUtils.getIconTag(CurrencyTypes.CRYSTALS)} {refillPrice}";
    }

    private void refresh()
    {
        showPrice();
        showFreeLives();
        var isFull = lives.hasMaxLives();
        var isUnlimited = isFull && lives.areLivesUnlimited();
        _livesCountText.text = lives.getLives().ToString();
        _livesCountText.sceneObject.setActive(!isUnlimited);
        _timerPanel.setActive(!isFull || isUnlimited);
        _buyButton.setActive(!isFull);
        _crystalsWarning?.setActive(!isFull && GameSession.service<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS) < refillPrice);
        _heartImage.sprite =
            Resources.load<Sprite>(ApplicationConstants.UI_ICONS_FOLDER + (isUnlimited ? "heart_icon_unlimited" : "heart_icon"));
        _usualPlaceOfHeart ??= _heartImage.transform.anchoredPosition;
        _heartImage.transform.anchoredPosition = isUnlimited ? _placeOfUnlimitedHeart : _usualPlaceOfHeart.Value;
        _headerText.text = texts.getString(lives.getLives() > 0 ? "remainingLives" : "outOfLives");
    }

    /// <summary>Nobody should pay while lives from their club wait in the inbox.</summary>
    private void showFreeLives()
    {
        var count = lives.hasMaxLives() ? 0 : GameSession.findService<IInboxMessagesProvider>()?.getLivesCount() ?? 0;
        _freeLives?.setActive(count > 0);
        _freeLivesCount?.text = count.ToString();
        _buyButton.transform.anchoredPosition = _buyButton.transform.anchoredPosition with { X = count > 0 ? WAY_ASIDE : 0 };
    }

    private void updateTimer()
    {
        showFreeLives();
        var unlimited = lives.getUnlimitedLivesSeconds();
        var seconds = unlimited > 0 ? unlimited : lives.hasMaxLives() ? 0 : lives.getSecondsToNewLife();
        if (seconds > 0)
            _timerText.text = $"{seconds / 60:00}:{seconds % 60:00}";
        else
            refresh();
    }
}
