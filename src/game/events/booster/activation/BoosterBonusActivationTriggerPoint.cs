/*
 * Turns a full charge into a delayed fulfilled event, on which the bonuses are spawned and the
 * meter is emptied. Availability is checked when the meter fills, and a level end during the wait
 * stops the event.
 */
using Velmora.Game.Core.Events;
using Velmora.Game.Events.Booster.Charge;

namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Announces the activation half a second after the meter has filled, unless the level has ended meanwhile.</summary>
public sealed class BoosterBonusActivationTriggerPoint : IGameTriggerpoint
{
    public const float BeforeBonusSpawnDuration = 0.5f;

    private readonly Component _runner;
    private readonly Func<IBoosterBonusController> _getController;

    private bool _activationCanceled;

    public BoosterBonusActivationTriggerPoint(
        Component runner, Func<IBoosterBonusController> getController, BoosterBonusCharger charger, IEventManager eventManager)
    {
        (_runner, _getController) = (runner, getController);
        charger.onCharged += activate;
        eventManager.addLevelEndListener(cancelActivation);
    }

    public event Action? fulfilled;

    public bool isAvailable() => _getController().isAvailable();

    public void activate()
    {
        // If the bonus is not available the charge stays full, and the next scoring move raises
        // onCharged again.
        if (isAvailable())
            _runner.run(activateBonus());
    }

    public void cancelActivation() => _activationCanceled = true;

    private IEnumerator<Wait> activateBonus()
    {
        // Clears a cancellation left by an earlier level end, which would otherwise block this
        // payout. A level end 0.3 seconds into the wait sets it again, and nothing fires at 0.5.
        _activationCanceled = false;
        yield return Wait.seconds(BeforeBonusSpawnDuration);
        if (!_activationCanceled)
            fulfilled?.Invoke();
    }
}
