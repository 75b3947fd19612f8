using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Says how the race works, and joins it when the player starts. Who closes the popup can join later, by the icon.</summary>
public sealed class SeahorseRaceJoinFlow : SeahorseRaceFlow
{
    [InjectFromServiceLocator] private readonly ISeahorseDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;

    private bool _wantsToJoin;

    protected override async Task run(SeahorseData race)
    {
        await _requester.requestAsync(GetSeahorseEventCommand.ActionType.Status).patiently();
        _popupController.setCloseButtonActive(true);
        _popupController.showIntroPopupState(_dataHolder.getData(), () => _wantsToJoin = true);
        var hasJoined = false;
        while (!hasJoined && await popup.closedOr(() => _wantsToJoin))
            hasJoined = await join();
        if (!hasJoined)
            _eventsStatusRequester.requestAsync().forget();
        else if (popup is { IsActiveOnScene: true, isHidingNow: false })
            await _popupController.showLeaderboardPopupState(_dataHolder.getData()).closed();
    }

    /// <summary>After a failure the player can try again, or leave.</summary>
    private async Task<bool> join()
    {
        _popupController.setCloseButtonActive(false);
        var race = await _requester.requestAsync(GetSeahorseEventCommand.ActionType.Join).patiently(SeahorseData.Empty);
        await _eventsStatusRequester.requestAsync().patiently();
        _popupController.setCloseButtonActive(true);
        _wantsToJoin = false;
        return race.leaderboard is [_, ..];
    }
}
