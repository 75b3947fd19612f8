using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Net.Api;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// Saves the progress whenever the player has won, bought, been given or lost something, so that a game that is killed comes
/// back where it was. Changes that come together are written together.
/// </summary>
public sealed class ProgressSaver
{
    /// <summary>The message on the event bus of whoever has changed the progress without touching a balance.</summary>
    public const string PROGRESS_CHANGED = "progressChanged";

    private const float SECONDS_TO_GATHER = 0.1f;

    private readonly IServiceLocator _services;
    private DelayedCall? _save;

    public ProgressSaver(IServiceLocator services)
    {
        _services = services;
        services.waitService<ICurrencyManager>(currencies => currencies.onChangedCurrency += (_, _) => saveSoon());
        services.waitService<ILivesManager>(lives =>
        {
            lives.onLivesChanged += (_, _) => saveSoon();
            lives.onLifeLost += _ => saveSoon();
            lives.onUnlimitedModeChanged += _ => saveSoon();
        });
        services.waitService<IPlayerPersistenceManager>(progress => progress.onClockSet += saveSoon);
        services.waitService<IEventManager>(events => events.addListener(PROGRESS_CHANGED, saveSoon));
        services.waitService<IRewardManager>(rewards => rewards.onRewardApplied += (_, _, _) => saveSoon());
        PlayerBaseBoosters<PreGameBooster>.boosterCountChanged += (_, _) => saveSoon();
        PlayerBaseBoosters<InGameBooster>.boosterCountChanged += (_, _) => saveSoon();
        services.waitService<IApplicationActions>(application => application.onResume += followClock);
        World.current.onPhase(FramePhase.Input, followClock);
    }

    /// <summary>Before anything else in the frame: what is won for a time is added to what is really left, and not moved with it.</summary>
    private void followClock()
    {
        if (_services.hasService<IPlayerPersistenceManager>())
            _services.getService<IPlayerPersistenceManager>().followClock();
    }

    private void saveSoon()
    {
        if (_save is not { isPending: true })
            _save = World.current.delays.add(SECONDS_TO_GATHER, true, save);
    }

    private void save()
    {
        // Before the first login it is not known whose progress this is.
        if (_services.hasService<IClientServerAPI>() && _services.getService<IClientServerAPI>().isProgressKnown)
            _services.getService<IPlayerPersistenceManager>().saveSoon();
    }
}
