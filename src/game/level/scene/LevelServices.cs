using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Registry;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.Pies;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Level.Scene;

/// <summary>
/// Lets the rest of the game reach the running level, and hear what happens on its field. Each field has monitors of its own.
/// </summary>
public sealed class LevelServices(IServiceLocator services, LevelController level) : IDisposable
{
    public void register()
    {
        put<ILevelController>(level);
        // It outlasts the level: what its chests held is given in the room.
        put(level.levelHistory);
        level.onLevelStarted += onLevelStarted;
    }

    public void Dispose()
    {
        level.onLevelStarted -= onLevelStarted;
        level.levelHistory.leaveField();
        services.tryToUnregisterService<ILevelController>();
        services.tryToUnregisterService<IMatchMonitor>();
        services.tryToUnregisterService<IBonusDamageMonitor>();
        services.tryToUnregisterService<IIngameBoosterDamageMonitor>();
        services.tryToUnregisterService<IPieDamageMonitor>();
    }

    private void onLevelStarted()
    {
        put(level.matchMonitor!);
        put(level.bonusDamageMonitor!);
        put(level.ingameBoosterDamageMonitor!);
        put(level.pieDamageMonitor!);
        level.haptics = HapticEvents.controller;
        if (level.haptics != null)
            level.matchMonitor!.onCombinationAssembled += level.haptics.onCombinationAssembled;
    }

    private void put<T>(T service)
    {
        services.tryToUnregisterService<T>();
        services.registerService(service);
    }
}
