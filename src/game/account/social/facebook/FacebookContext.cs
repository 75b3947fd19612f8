using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Flights;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Feeds the offer of the Facebook login, and pays its reward.</summary>
public sealed class FacebookContext : DataContext
{
    public const string Name = "facebook";

    /// <summary>Under which the progress knows that the player has had the reward.</summary>
    private const string REWARD_NOTE = "signInReward";

    private const float HIDE_FAKE_PANELS_DELAY = 0.5f;
    private const float COLLECT_POPUP_DELAY = 0.7f;
    private const float LONGEST_FLIGHT = 3;

    private readonly IServiceLocator _services;
    private readonly IFacebookManager _facebook;
    private DataListContext _rewardItems = new();

    public FacebookContext(IServiceLocator services)
    {
        _services = services;
        _facebook = services.getService<IFacebookManager>();
        var flow = services.getService<IFacebookLoginFlowController>();
        flow.onLoginLockStatusChanged += isUnlocked => unlocked = isUnlocked;
        (unlocked, isLoggedIn) = (flow.isLoginUnlocked(), _facebook.isLoggedIn());
        services.getService<IRewardClaims>()
            .payFromReply<ClaimSignInRewardCommand.Response>(ClaimSignInRewardCommand.name, _ => earnReward());
        loginInProcess = collectAvailable = hasReward = showFakeBars = false;
        this["available"] = _facebook.isAvailable;
        this[nameof(login)] = (Action)login;
        this[nameof(showFBLoginPopup)] = (Action)(() => showFBLoginPopup());
        this[nameof(collect)] = (Action)(() => collect().forget());
        refreshState();
    }

    public bool isLoggedIn { get => getValue<bool>(); set => setValue(value); }

    public bool loginInProcess { get => getValue<bool>(); private set => setValue(value); }

    public bool unlocked { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>A number of <see cref="FbLoginPopupState"/>.</summary>
    public int state { get => getValue<int>(); private set => setValue(value); }

    public bool collectAvailable { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether the popup speaks of a reward: the player can earn it, or has just done so.</summary>
    public bool hasReward { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Set while the reward is flying.</summary>
    public bool showFakeBars { get => getValue<bool>(); private set => setValue(value); }

    private static IPopupManager popups => GameSession.Instance!.getPopupManager();

    private int rewardId => _services.getService<IConfigProvider>().getConfig<EconomyConfig>().social.facebookLogInReward;

    private Prize prize => new(rewardId, RewardTypes.FACEBOOK_LOGIN);

    private RewardsConfig.RewardItem? reward => _services.getService<IRewardManager>().getRewardById(rewardId)
        ?.asPaid(_services.getService<ICurrencyMultiplierModeEnabler>());

    public FacebookLoginPopup? showFBLoginPopup()
    {
        refreshState();
        if (popups.getPopup<FacebookLoginPopup>(false) is { IsActiveOnScene: true } open)
            return open;
        // Entries that have flown away don't come back.
        hasReward = collectAvailable || canEarnReward;
        _rewardItems = hasReward && reward is { } gift
            ? new RewardContext(gift, RewardContext.RewardContextType.FacebookConnect).rewardItems
            : new DataListContext();
        registerContext("rewardItems", _rewardItems);
        var popup = popups.showPopup<FacebookLoginPopup>();
        // Whoever closes it without a look at the reward has it too.
        popup?.waitPopupClosing(takeReward);
        popup?.waitUntilShows(() =>
        {
            foreach (var entry in _rewardItems.List.OfType<AnimatedRewardItemContext>())
                entry.trigger = "appear";
        });
        return popup;
    }

    /// <summary>A login has succeeded in the settings, where nothing was promised. It brings the same reward as the offer.</summary>
    public async Task welcome()
    {
        loginInProcess = true;
        await earnByLogin();
        loginInProcess = false;
        if (!collectAvailable)
            return;
        // The answer may find the player in a level. Whoever closes the game there has the reward at the next start.
        await GameSession.service<EventStage>().untilQuiet();
        if (collectAvailable)
            showFBLoginPopup();
    }

    private void refreshState() => state = (int)(isLoggedIn ? FbLoginPopupState.Connected : FbLoginPopupState.Connect);

    private void login()
    {
        if (_facebook.isLoggedIn() || loginInProcess)
            return;
        loginInProcess = true;
        _services.getService<IFacebookLoginService>().login(() => finishLogin().forget());
    }

    private async Task finishLogin()
    {
        isLoggedIn = _facebook.isLoggedIn();
        if (isLoggedIn)
        {
            Log.info("[FacebookContext] Facebook login success");
            await earnByLogin();
            if (!hasReward)
                _rewardItems.Clear();
            // Closed while the server was asked. The answer is one change of the progress, and this is the next.
            if (!popups.isPopupActive<FacebookLoginPopup>())
            {
                await Delay.frame();
                takeReward();
            }
        }
        loginInProcess = false;
        refreshState();
    }

    /// <summary>Analytics don't get the id, which opens the account.</summary>
    private async Task earnByLogin()
    {
        isLoggedIn = true;
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.FACEBOOK_LOGINED, SecretMask.HIDDEN);
        hasReward = collectAvailable = await claimReward();
    }

    private bool canEarnReward => reward != null && !_services.getService<IRewardPayer>().isPaid(REWARD_NOTE);

    /// <summary>Whether the reward waits to be collected. Without an answer the claim goes on by itself.</summary>
    private async Task<bool> claimReward()
    {
        try
        {
            var command = new ClaimSignInRewardCommand(_services.getService<IDeviceIdentifierProvider>().getDeviceId());
            return canEarnReward
                && await _services.getService<IRewardClaims>()
                    .claim(command, REWARD_NOTE) is { status_code: ClientServerAPICodes.StatusCode.SUCCESS };
        }
        catch (ServerResponseException error)
        {
            Log.warning($"[FacebookContext] the reward has to wait: {error.Message}");
            return false;
        }
    }

    /// <summary>It waits for the player to collect it; one that was claimed before a restart has nobody who would.</summary>
    private void earnReward()
    {
        if (loginInProcess)
            _services.getService<IPromisedRewards>().promise(prize);
        else
            _services.getService<IRewardManager>().applyReward(rewardId, RewardTypes.FACEBOOK_LOGIN);
    }

    /// <summary>Pays first, so that a player who quits during the flight has lost nothing.</summary>
    private async Task collect()
    {
        if (!collectAvailable)
            return;
        takeReward();
        if (reward is { } gift)
            await fly(gift);
        popups.hidePopup<FacebookLoginPopup>();
    }

    private void takeReward()
    {
        if (!collectAvailable)
            return;
        collectAvailable = false;
        _services.getService<IPromisedRewards>().handOver(prize);
        GameSession.Instance!.uploadUserData(static _ => { });
    }

    private async Task fly(RewardsConfig.RewardItem gift)
    {
        var model = _services.getService<IModel>();
        var helper = new RewardFlyHelper(model.getContext<WalletContext>(WalletContext.NAME),
            model.getContext<SceneUIContext>(SceneUIContext.NAME),
            RewardFlyHelper.CurrencyState.endingAt(_services.getService<ICurrencyManager>().getCurrency, gift));
        var flying = _rewardItems.List.Count;
        using var flights = new DailyLuckTypeOfFlyAnimation();
        showFakeBars = true;
        helper.setDataInReward(_rewardItems, flying);
        helper.showFakeBars();
        flights.fly(_rewardItems, helper, null, landed =>
        {
            helper.updateBarValues(landed);
            flying--;
        });
        var latest = World.current.clock.realTime + LONGEST_FLIGHT;
        await Delay.until(() => flying <= 0 || World.current.clock.realTime > latest);
        await Delay.seconds(HIDE_FAKE_PANELS_DELAY);
        helper.hideFakePanels();
        await Delay.seconds(COLLECT_POPUP_DELAY);
        showFakeBars = false;
    }
}
