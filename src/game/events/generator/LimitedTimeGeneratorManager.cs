/*
 * Keeps the server's last generator reply in _data and mirrors it into the bound context. Replies
 * end in apply, which shows the data or clears it and then raises the availability event. Between
 * replies a ScheduleTimer counts the cooldown down locally. start must run before anything is
 * bought, since it sets up the purchaser, and each load of the room scene asks the server anew.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Generator.Commands;
using Velmora.Game.Events.Generator.Screens;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Generator;

/// <summary>Mirrors the generator that the server keeps, and counts its cooldown down between the answers.</summary>
public sealed partial class LimitedTimeGeneratorManager : ILimitedTimeGeneratorManager, IDisposable
{
    public const string timerKey = "limited_time_generator_timer_key";

    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly ITimerManager _timerManager = null!;
    [InjectFromServiceLocator] private readonly IRewardClaims _claims = null!;

    /// <summary>
    /// Null when there is no generator, and also when the last reply had no rewards left.
    /// </summary>
    private GeneratorDataResponse? _data;
    /// <summary>
    /// Held only for a cooldown; isRewardAvailable needs it to be null.
    /// </summary>
    private ScheduleTimer? _scheduleTimer;

    public event Action<bool>? onPurchaseAvailabilityStatusChanged;

    private LimitedTimeGeneratorContext context =>
        _model.getContext<LimitedTimeGeneratorContext>(LimitedTimeGeneratorContext.NAME)!;

    private string deviceId => _deviceIdentifierProvider.getDeviceId();

    private List<GeneratorConfigItem> packs => _configProvider.getConfig<GeneratorConfig>().generators ?? [];

    /// <summary>
    /// The level must lie above the configured one: with 10 configured, level 10 is still locked
    /// and 11 is open.
    /// </summary>
    public bool isGeneratorUnlocked() => _configProvider.getConfig<FeatureUnlockConfig>().generator < _levelProgression.getLevelNumber()
        && _featureStatusProvider.isFeatureUnlocked(GameFeatures.GENERATOR);

    public bool isGeneratorAvailable() =>
        _featureStatusProvider.isFeatureUnlocked(GameFeatures.GENERATOR) && _data is { status_code: StatusCode.SUCCESS };

    public bool isRewardAvailable() => isGeneratorAvailable() && _data!.rewardsLeft >= 1 && _scheduleTimer == null;

    /// <summary>
    /// The command counts packs from 1, so index 0 is sent as 1.
    /// </summary>
    public void createGenerator(int generatorIndex) =>
        _commandSender.send(new CreateGeneratorCommand(deviceId, generatorIndex + 1),
            text => onCreated(GetGeneratorCommand.deserialize(text)), _ => clear());

    public void disableGenerator() => _commandSender.send(new DisableGeneratorCommand(deviceId), text =>
    {
        // Loading the room scene also triggers onSceneLoaded, which fetches the state anew, so
        // nothing is cleared here.
        if (DisableGeneratorCommand.deserialize(text).status_code == StatusCode.SUCCESS)
            _sceneLoader.loadScene(Scenes.RoomScene);
    }, null);

    public void Dispose() => _sceneLoader.onSceneLoaded -= onSceneLoaded;

    /// <summary>To be called at the login, once its context is there: a purchase or a claim may be left from the last run.</summary>
    public void start()
    {
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        // Replies to purchases only refresh the mirror; those to claims go through pay, which
        // hands out the reward before it calls apply.
        _claims.payFromReply<GetGeneratorCommand.Response>(CreateGeneratorCommand.name, apply);
        _claims.payFromReply<GetGeneratorCommand.Response>(ClaimGeneratorCommand.name, pay);
        listenToStore();
        getGenerator();
    }

    private void onSceneLoaded(Scenes scene)
    {
        if (scene == Scenes.RoomScene)
            getGenerator();
    }

    private void getGenerator() =>
        _commandSender.send(new GetGeneratorCommand(deviceId), text => apply(GetGeneratorCommand.deserialize(text)), _ => clear());

    private void onCreated(GetGeneratorCommand.Response reply)
    {
        apply(reply);
        // apply has just cleared the mirror for this status, so what the server holds is fetched
        // to fill it again.
        if (reply.status_code == StatusCode.REWARD_IS_NOT_AVAILABLE)
            getGenerator();
    }

    private void clear() => (_data, context.isVisible) = (null, false);

    private void apply(GetGeneratorCommand.Response reply)
    {
        if (reply is { status_code: StatusCode.SUCCESS, data: { } data })
            show(data);
        else
        {
            clear();
            stopCooldown();
        }
        // Raised after _data is set, so that listeners who ask isGeneratorAvailable see the new
        // state. A claim that leaves 0 rewards makes the generator purchasable again.
        onPurchaseAvailabilityStatusChanged?.Invoke(isGeneratorUnlocked() && _data == null);
    }

    private void show(GeneratorDataResponse data)
    {
        _data = data.rewardsLeft > 0 ? data : null;
        // A timer that already runs is kept, so a repeated reply doesn't schedule a second one
        // under the same key. With cooldown 30 and 2 rewards left a timer starts; with cooldown 0,
        // or no rewards left, it is removed.
        if (data is { cooldown: > 0, rewardsLeft: > 0 })
            _scheduleTimer ??= new ScheduleTimer(timerKey, data.cooldown, onTick, onCooledDown, _timerManager);
        else
            stopCooldown();
        onTick(data.cooldown);
        (context.isTimerVisible, context.isCollectVisible) = (data.cooldown > 0, data.cooldown == 0);
        (context.rewardsLeft, context.isVisible) = (data.rewardsLeft, data.rewardsLeft > 0);
        context.setActiveIcon(data.id);
    }

    private void onTick(int seconds) => context.timer = RichTextUtils.adjustTimerSize(TimeUtils.formatMMSS, Math.Max(0, seconds));

    /// <summary>
    /// The end of the cooldown is taken from the local timer without asking the server: dropping
    /// the timer is what turns isRewardAvailable true.
    /// </summary>
    private void onCooledDown() => (_scheduleTimer, context.isTimerVisible, context.isCollectVisible) = (null, false, true);

    private void stopCooldown()
    {
        _timerManager.tryRemoveTimer(timerKey);
        _scheduleTimer = null;
    }
}
