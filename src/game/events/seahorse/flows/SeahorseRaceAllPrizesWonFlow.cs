/*
 * Plays the last swim with the close button off, shows the race-over notice and completes the race
 * once the popup is closed.
 */
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Shows who has taken the prizes, and ends the race.</summary>
public sealed class SeahorseRaceAllPrizesWonFlow : SeahorseRaceFlow
{
    protected override async Task run(SeahorseData race)
    {
        _popupController.setCloseButtonActive(false);
        await _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
        _popupController.showRaceOverMiniPopup();
        await popup.closed();
        // Not awaited: the flow ends with the popup, while completion and refresh go on.
        complete(race).forget();
    }
}
