using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>The reward has run out: the bird flies back to its stump, and a new streak begins.</summary>
public sealed class BirdieBountyPenaltyFlow(Func<IPopupManager> getPopupManager, BirdieBountyContext context)
    : BirdieBountyFallFlow(getPopupManager, context)
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _requester = null!;

    protected override async Task showTheFall(EarlyBirdPopup popup)
    {
        screen.switchPanelToActiveState();
        await popup.playLoseTransition();
        screen.getBirdieBountyBonusPanelContext()?.playTransitionToInactiveState();
    }

    protected override Task beginAnew() => _requester.requestAsync(GetBirdieBountyCommand.ActionType.Restart).patiently();
}
