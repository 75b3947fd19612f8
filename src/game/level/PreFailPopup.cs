using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Purchases;
using Velmora.Game.Economy.Store;
using Velmora.Game.Level.Moves;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level;

/// <summary>Offers more moves when they have run out, dearer each time. Closing it loses the level.</summary>
public sealed partial class PreFailPopup : UnclosablePopup, ILevelPopup
{
    /// <summary>Seconds for which a warning takes no answer: the second click of a hasty player comes before it is read.</summary>
    public const float TIME_TO_SEE_WARNING = 0.5f;

    private const float TIME_TO_FADE_OUT_MUSIC = 3;

    [Field] private List<Label> _buyButtonLabels = [];
    [Field] private Button _buyBoosterButton = null!;
    [Field] private List<Label> _descriptionTexts = [];
    [Field] private SceneObject _oneShotLevelWarning = null!;
    [Field] private SceneObject? _crystalsWarning;

    private WarningEventsPreFailContext? _waitingPreFailContext;
    private int _failCounter;
    private ShownPrice _shownPrice = new();
    private bool _doesNeedToShowOneShotLevelWarning;
    private double _warnedUntil;

    protected override bool comesUnasked => true;

    /// <summary>What is sold after so many packs. What it looks like here decides nothing on the field.</summary>
    public static MovePack findPack(int failCounter) =>
        PlayerEndGameBoosters.getMovePack(GameSession.service<IConfigProvider>().getConfig<EconomyConfig>(),
            failCounter, World.current.looks);

    public override void playAppearanceSoundEffect() => SoundManager.play(UISoundKeys.LEVEL_END_LOSE);

    /// <summary>Pays for the pack, or leads to the shop and back.</summary>
    public override void onSuccessClicked()
    {
        if (findPack(_failCounter) is var pack && !_shownPrice.isStill(offerOf(pack)))
        {
            showPack(pack);
            return;
        }
        if (tryToPay())
        {
            _buyBoosterButton.interactable = false;
            hideFakeWalletBar(this);
            base.onSuccessClicked();
        }
        else
        {
            GameSession.service<IPurchasePointMonitor>().setAdditionalMoveState(_failCounter);
            showShopPopup(this);
            hideWithoutAnswer();
        }
        playHiddingSoundEffect();
    }

    public override void onCloseClicked()
    {
        if (World.current.clock.time < _warnedUntil)
            return;
        if (showNextWarning())
        {
            _warnedUntil = World.current.clock.time + TIME_TO_SEE_WARNING;
            return;
        }
        hideFakeWalletBar(this);
        base.onCloseClicked();
    }

    protected override void onEnabled()
    {
        _oneShotLevelWarning.setActive(false);
        _doesNeedToShowOneShotLevelWarning =
            GameSession.service<IConfigProvider>().getConfig<OneShotLevelsConfig>()
                .isOneShotLevel(GameSession.service<ILevelProgression>().getCurrentLevelId());
        _buyBoosterButton.interactable = true;
        base.onEnabled();
        SoundManager.instance?.fadeOutMusicForSeconds(TIME_TO_FADE_OUT_MUSIC);
        showFakeWalletBar(this);
        _failCounter = GameSession.service<ILevelController>().levelModel.failCounter;
        _shownPrice = new ShownPrice();
        showPack(findPack(_failCounter));
        showOffers();
        _waitingPreFailContext = GameSession.getServiceLocator().createWithInjection<WarningEventsPreFailContext>();
        GameSession.getModel().registerContext(WarningEventsPreFailContext.NAME, _waitingPreFailContext);
    }

    protected override void onDisabled()
    {
        leaveOffers();
        base.onDisabled();
    }

    /// <returns>Whether giving up costs something that the player has not been told yet.</returns>
    private bool showNextWarning()
    {
        if (_waitingPreFailContext?.eventsPanelOpened() == true)
            return true;
        if (!_doesNeedToShowOneShotLevelWarning)
            return false;
        _oneShotLevelWarning.setActive(true);
        _doesNeedToShowOneShotLevelWarning = false;
        return true;
    }

    private void showPack(MovePack pack)
    {
        _shownPrice.show(offerOf(pack));
        var texts = GameSession.service<ILocalizationManager>();
        foreach (var label in _buyButtonLabels)
            label.text = $"{texts.translate("playOn")} {RichTextUtils.getIconTag(CurrencyTypes.CRYSTALS)}{pack.price}";
        _crystalsWarning?.setActive(GameSession.service<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS) < pack.price);
        foreach (var label in _descriptionTexts)
            label.text = texts.getString("preFailDescription").Replace("#", pack.moves.ToString());
        GameSession.getModel().registerContext(OutOfMovesRewardContext.NAME, new OutOfMovesRewardContext(pack));
    }

    private static (int, int, int) offerOf(MovePack pack) => (pack.price, pack.moves, pack.bonuses.Length);

    private bool tryToPay() => new EndGameBoostersManager().canBuyBooster(_failCounter);
}
