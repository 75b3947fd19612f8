using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>The reward has run out: the bird flies back to its stump, and a new streak begins.</summary>
public sealed class BirdieBountyPenaltyFlow(Func<IPopupManager> getPopupManager, BirdieBountyContext context) : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _requester = null!;

    protected override async Task run()
    {
        await Delay.frame();
        context.closeButtonActive = context.leadsToLevel = false;
        try
        {
            await showTheFall();
        }
        finally
        {
            context.closeButtonActive = true;
        }
        await _requester.requestAsync(GetBirdieBountyCommand.ActionType.Restart).patiently();
        await getPopupManager().getPopup<EarlyBirdPopup>(false).closed();
    }

    private async Task showTheFall()
    {
        if (context.showPopup(BirdieBountyState.Progress) is not { } popup)
            return;
        context.switchPanelToActiveState();
        popup.initialize(_playerPersistenceManager.player.birdieBountyData, _dataHolder.getData().id);
        await popup.playLoseTransition();
        context.getBirdieBountyBonusPanelContext()?.playTransitionToInactiveState();
    }
}
