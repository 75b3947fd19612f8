/*
 * Pays out when the trigger point fires: the spawner gets the current bonuses, then
 * onBoosterActivated runs the selectBonuses action passed to the constructor.
 */
using Velmora.Game.Core.Events;

namespace Velmora.Game.Events.Booster.Activation;

/// <inheritdoc/>
public sealed class BoosterBonusActivationController : IBoosterBonusActivationController
{
    private readonly BoosterBonusSelector _selector;
    private readonly BoosterBonusSpawner _spawner;

    public BoosterBonusActivationController(
        IGameTriggerpoint boosterBonusActivationTriggerPoint, BoosterBonusSelector boosterBonusProvider,
        BoosterBonusSpawner boosterBonusSpawner, Action selectBonuses)
    {
        (_selector, _spawner) = (boosterBonusProvider, boosterBonusSpawner);
        boosterBonusActivationTriggerPoint.fulfilled += boosterActivated;
        // This subscription also lets boosterActivated raise the event without a null check.
        onBoosterActivated += selectBonuses;
    }

    public event Action onBoosterActivated;

    public void boosterActivated()
    {
        // Must come before the event, whose handlers may replace the current choice; the bonuses
        // spawned are those chosen before it.
        spawnBonuses();
        onBoosterActivated();
    }

    public void spawnBonuses() => _spawner.spawnBonuses([.. _selector.getCurrentBonuses()]);
}
