using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Timers;
using Velmora.Game.Economy;

namespace Velmora.Tests.Game.Economy;

/// <summary>A running session with a player, a wallet and lives, and nothing else.</summary>
public sealed class Purse : IDisposable
{
    private readonly World _world = new();

    public Purse(int secondsPerLife = 1000)
    {
        GameSession.enableUnitTests();
        var services = session.serviceLocator;
        progress = new PlayerPersistenceManager("Player.enc", null, null);
        progress.setPlayerData(new PlayerData());
        services.registerService<IPlayerPersistenceManager>(progress);
        services.registerService<IApplicationActions>(session.sceneObject.add<ApplicationActions>());
        services.registerService<ITimerManager>(new TimerManager());
        wallet = new CurrencyManager(progress);
        services.registerService<ICurrencyManager>(wallet);
        lives = services.injectFields(new LivesManager(() => secondsPerLife));
        services.registerService<ILivesManager>(lives);
    }

    public GameSession session => GameSession.Instance!;

    public IEventManager events => session.serviceLocator.getService<IEventManager>();

    public PlayerPersistenceManager progress { get; }

    public CurrencyManager wallet { get; }

    public LivesManager lives { get; }

    public LivesData stored => progress.player.livesData;

    public void frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.frame();
    }

    public void Dispose() => _world.Dispose();
}
