using Velmora.Game.Core.Events;

namespace Velmora.Game.Events.Booster.Charge;

/// <summary>Empties the meter after each activation and at the end of every level.</summary>
public sealed class BoosterBonusChargeReseter
{
    private readonly BoosterBonusCharger _charger;

    public BoosterBonusChargeReseter(IGameTriggerpoint boosterBonusActivationTriggerPoint, BoosterBonusCharger boosterBonusCharger,
        IEventManager eventManager)
    {
        _charger = boosterBonusCharger;
        boosterBonusActivationTriggerPoint.fulfilled += resetCharge;
        eventManager.addLevelEndListener(resetCharge);
    }

    public void resetCharge() => _charger.reset();
}
