using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Screens;

namespace Velmora.Game.Settings.Rating;

/// <summary>Decides, when the room has been loaded, whether the player is to be asked: at most twice, at two levels.</summary>
public sealed class RateGameTriggerpoint : IGameTriggerpoint, IDisposable
{
    private readonly IServiceLocator _services;
    private readonly QuietMoment _moment;

    public RateGameTriggerpoint(IServiceLocator services)
    {
        _services = services;
        _moment = new QuietMoment(services, checkUnlock, () => fulfilled?.Invoke());
    }

    public event Action? fulfilled;

    public bool checkUnlock()
    {
        var answers = _services.getService<IPlayerPersistenceManager>().player.rateUsData;
        var levels = _services.getService<IConfigProvider>().getConfig<FeatureUnlockConfig>();
        var level = _services.getService<ILevelProgression>().getLevelNumber();
        return _services.getService<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.RATE_US)
            && (answers.isNeverShown() && level > levels.rateUsFirst || answers.isShownOnce() && level > levels.rateUsSecond);
    }

    public void Dispose() => _moment.Dispose();
}
