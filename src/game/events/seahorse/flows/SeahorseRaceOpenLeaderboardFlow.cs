using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>
/// Lets the seahorses swim to where they are now, and leaves the popup open. There they go on with whatever is heard of them.
/// </summary>
public sealed class SeahorseRaceOpenLeaderboardFlow : SeahorseRaceFlow
{
    protected override async Task run(SeahorseData race)
    {
        _popupController.setCloseButtonActive(false);
        await _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
        swimOn(race).forget();
    }

    private async Task swimOn(SeahorseData race)
    {
        while (await popup.closedOr(() => _popupController.isTrackShown && !ReferenceEquals(race, _dataHolder.getData())))
        {
            (var seen, race) = (race, _dataHolder.getData());
            if (race.id == seen.id && race is { finished: false, leaderboard: [_, ..] })
                await _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
        }
    }
}
