using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Screens.Special;

namespace Velmora.Game.Level.Scene;

/// <summary>The game around a level, as the player's progress and wallet have it.</summary>
public sealed class PlayerSurroundings : ILevelSurroundings
{
    /// <summary>Seconds for which the player waits for the server after a level.</summary>
    public const double SERVER_PATIENCE = 3;

    [InjectFromServiceLocator] private ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private ILevelLoader _levelLoader = null!;
    [InjectFromServiceLocator] private ILevelInfoProvider _levelInfo = null!;
    [InjectFromServiceLocator] private ILevelRewardProvider _rewards = null!;
    [InjectFromServiceLocator] private ILevelsActualizer _levelsActualizer = null!;
    [InjectFromServiceLocator] private IAsyncLevelDownloader _levelDownloader = null!;
    [InjectFromServiceLocator] private IWeeklyLevelCounter _weeklyLevels = null!;
    [InjectFromServiceLocator] private IConfigProvider _configs = null!;
    [InjectFromServiceLocator] private ICurrencyManager _wallet = null!;
    [InjectFromServiceLocator] private ILivesManager _lives = null!;
    [InjectFromServiceLocator] private IEventManager _events = null!;
    [InjectFromServiceLocator] private IPlayerPersistenceManager _progress = null!;
    [InjectFromServiceLocator] private IUnlimitedBoostersManager _unlimitedBoosters = null!;
    [InjectFromServiceLocator] private ICurrencyMultiplierModeEnabler _multipliers = null!;
    [InjectFromServiceLocator] private IPromisedRewards _promises = null!;

    private BudgetPlayer? _budgetPlayer;

    private LevelStake stake => _progress.player.stake;

    public LevelID currentLevel => _levelProgression.getCurrentLevelId();

    public bool isBonusLevel => _configs.getConfig<BonusLevelsConfig>().isBonusLevel(currentLevel);

    public bool isSpecialLevel => _configs.getConfig<LevelsConfig>().isSpecialLevel(currentLevel.id);

    public bool isOneShotLevel => _configs.getConfig<OneShotLevelsConfig>().isOneShotLevel(currentLevel);

    public FillSettings fillSettings => FillSettings.create(_configs, _budgetPlayer ??= new BudgetPlayer(_progress, _configs));

    /// <summary>Bonus and special levels show no boosters to choose, so they take none that cost something.</summary>
    public IReadOnlyList<PreGameBoosterTypes> startBoosters => Array.FindAll(Enum.GetValues<PreGameBoosterTypes>(), type =>
        _progress.player.preGameBoosters.isEnabled((int)type)
        && (!isBonusLevel && !isSpecialLevel || _unlimitedBoosters.isUnlimited(type)));

    /// <summary>After the win the player has moved on, so the level that pays is the previous one.</summary>
    public int crystalsForBonus =>
        new GemsAwardConfig(_configs).getGemsForBonus(_levelInfo.previousLevel?.levelComplexity ?? LevelComplexity.NORMAL);

    /// <summary>Whatever came onto this device, no player pays with a life for a level that can't be played: it is fetched anew.</summary>
    public LevelVO? loadLevel()
    {
        var level = _levelLoader.load(currentLevel);
        if (level != null)
            LevelChecker.refuseUnplayable(level);
        return level;
    }

    public Task downloadLevel() => _levelDownloader.dowloadLevelAsync(currentLevel.id);

    public bool hasLives() => _lives.hasLives();

    /// <summary>Much hangs on a win, so that its listeners get a frame each.</summary>
    public void tell(string message)
    {
        if (message == GameSceneEvents.LevelCompleted)
            _events.invokeOneInFrame(message);
        else
            _events.invoke(message);
    }

    public Task prepareNextLevel() => _levelsActualizer.ensureLevelUpToDateAsync(_levelProgression.getNextLevelId());

    public void changeTogether(Action changes) => _progress.saveTogetherSoon(changes);

    public LevelCompleteData completeLevel(int bonusTargetCount)
    {
        var (coins, crystals, credits) =
            (balance(CurrencyTypes.COINS), balance(CurrencyTypes.CRYSTALS), balance(CurrencyTypes.BONUS_CREDITS));
        var isSpecial = isSpecialLevel;
        LevelReports.onWon(_levelProgression);
        if (_configs.getConfig<OneShotLevelsConfig>().tryGetRewardId(currentLevel, out var bonus))
            promise(currentLevel.id, bonus, RewardTypes.ONE_SHOT_LEVEL);
        if (isSpecial)
            SpecialItemWin.keep();
        _levelProgression.gotoNextLevel();
        prepareNextLevel().forget();

        var economy = _configs.getConfig<EconomyConfig>();
        var coinsAward = isSpecial ? 0 : economy.getLevelCoinsReward(_levelInfo.previousLevel?.levelComplexity ?? LevelComplexity.NORMAL);
        var crystalsAward = _rewards.getPreviousLevelReward(CurrencyTypes.CRYSTALS, economy, _configs.getConfig<BonusLevelsConfig>());
        var creditsAward = _rewards.getPreviousLevelReward(CurrencyTypes.BONUS_CREDITS, economy, null);
        pay(CurrencyTypes.COINS, coinsAward);
        pay(CurrencyTypes.CRYSTALS, crystalsAward + bonusTargetCount);
        _wallet.add(CurrencyTypes.BONUS_CREDITS, creditsAward);
        fillPiggyBank();
        _weeklyLevels.calculate();
        tellOfWin();
        report(Tracking.Tracking.COINS_GAINED, multiply(CurrencyTypes.COINS, coinsAward));
        report(Tracking.Tracking.CRYSTALS_GAINED, multiply(CurrencyTypes.CRYSTALS, crystalsAward));
        return new LevelCompleteData(coins, crystals, coinsAward, crystalsAward + bonusTargetCount, creditsAward, credits);
    }

    public void promiseChest(int level, int rewardId) => promise(level, rewardId, RewardTypes.CHEST);

    public Task uploadProgress()
    {
        var answered = new TaskCompletionSource();
        GameSession.Instance!.uploadUserData(_ => answered.TrySetResult());
        // Without a connection the upload waits for the next one, but the player doesn't.
        return Task.WhenAny(answered.Task, Delay.realSeconds(SERVER_PATIENCE));
    }

    public MovePack getMovePack(int index) =>
        PlayerEndGameBoosters.getMovePack(_configs.getConfig<EconomyConfig>(), index, World.current.rules);

    public void spendBooster(PreGameBoosterTypes boosterType)
    {
        var stock = _progress.player.preGameBoosters;
        var (free, all) = (stock.getCount((int)boosterType, true), stock.getOverallCountByType(boosterType));
        stock.boosterWasUsed((int)boosterType);
        if (stock.getOverallCountByType(boosterType) < all)
            (stock.getCount((int)boosterType, true) < free ? stake.freeBoosters : stake.paidBoosters).Add(boosterType);
        _progress.saveSoon();
    }

    public void onPlayed()
    {
        if (stake.isEmpty())
            return;
        stake.clear();
        _progress.saveSoon();
    }

    public void endTry()
    {
        if (!isOneShotLevel)
            return;
        stake.isTryOver = true;
        _progress.saveSoon();
    }

    /// <summary>For a level that is left: gives back what was put into it and not played with.</summary>
    public void returnStake()
    {
        if (stake.isEmpty())
            return;
        _progress.saveTogetherSoon(() =>
        {
            _progress.player.returnStakedBoosters();
            _wallet.add(CurrencyTypes.CRYSTALS, stake.crystals);
            stake.crystals = 0;
        });
    }

    public void spendBooster(InGameBoosterTypes boosterType)
    {
        _progress.player.inGameBoosters.boosterWasUsed((int)boosterType);
        _progress.saveSoon();
    }

    public void earnCrystals(int amount)
    {
        pay(CurrencyTypes.CRYSTALS, amount);
        _progress.saveSoon();
        report(Tracking.Tracking.CRYSTALS_GAINED, multiply(CurrencyTypes.CRYSTALS, amount));
    }

    /// <summary>Nobody who counts won levels may keep the player before a field on which nothing is left to do.</summary>
    private void tellOfWin()
    {
        try
        {
            _events.invoke(GameSceneEvents.LevelWon);
        }
        catch (Exception error)
        {
            Log.exception(error, GameSceneEvents.LevelWon);
        }
    }

    private static void report(Tracking.Tracking what, int amount) => GameSession.Instance!.InvokeTrackingEvent(what, amount);

    private void promise(int level, int rewardId, RewardTypes source) =>
        _promises.promise(new Prize(rewardId, source) { debt = $"level/{level}" });

    private void pay(CurrencyTypes currency, int award) => _wallet.add(currency, multiply(currency, award));

    private int multiply(CurrencyTypes currency, int award) => (int)(award * _multipliers.getMultiplier(currency));

    private int balance(CurrencyTypes currency) => _wallet.getCurrency(currency);

    private void fillPiggyBank()
    {
        if (currentLevel.id > _configs.getConfig<FeatureUnlockConfig>().piggyBank + 1)
            _progress.player.piggyBankData.currency += _configs.getConfig<PiggyBankConfig>().bonusPerLevel;
        GameSession.getModel()?.getContext<PiggyBankContext>(PiggyBankContext.NAME)?.updateData();
    }
}
