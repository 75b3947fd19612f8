using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Shows how far the race had come when its time was up, and ends it.</summary>
public sealed class SeahorseRaceExpireFlow : SeahorseRaceFlow
{
    protected override async Task run(SeahorseData race)
    {
        _popupController.setCloseButtonActive(false);
        await _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
        _popupController.showTimesOverMiniPopup();
        await popup.closed();
        complete(race).forget();
    }
}
