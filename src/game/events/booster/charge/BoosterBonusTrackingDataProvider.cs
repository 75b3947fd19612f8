/*
 * Listens to the charger and reports running totals for the current level, which go back to zero
 * when it ends. Within one move the points are reported before the full charge, as the charger
 * raises its events in that order.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Events.Booster.Charge;

/// <summary>Reports how often and by how much the meter is charged in one level.</summary>
public sealed class BoosterBonusTrackingDataProvider
{
    private readonly Action<Tracking.Tracking, int> _report;

    public BoosterBonusTrackingDataProvider(
        BoosterBonusCharger boosterBonusCharger, IEventManager eventManager, Action<Tracking.Tracking, int> trackingEventInvoker)
    {
        _report = trackingEventInvoker;
        boosterBonusCharger.onCharged += onCharged;
        // Sends the sum so far: moves of 3 and 5 points report 3, then 8. Points beyond the full
        // charge count too.
        boosterBonusCharger.onChangedPoints += points => _report(Tracking.Tracking.BOOSTER_POINTS_CHANGED, totalPointsCollected += points);
        eventManager.addLevelEndListener(() => amountOfFullCharges = totalPointsCollected = 0);
    }

    public int amountOfFullCharges { get; private set; }

    public int totalPointsCollected { get; private set; }

    private void onCharged()
    {
        _report(Tracking.Tracking.BOOSTER_CHARGED, ++amountOfFullCharges);
        if (GameSession.findService<ILevelController>() is { } level)
            _report(Tracking.Tracking.BOOSTER_CHARGED_MOVES_LEFT, level.levelHistory.countOfMoves);
    }
}
