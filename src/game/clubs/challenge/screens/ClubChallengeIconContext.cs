using Velmora.Game.Clubs.Challenge.Flows;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>The challenge's icon: a tap joins and claims as far as either is due, and then opens the clubs' window.</summary>
public class ClubChallengeIconContext : DataContext
{
    public const string NAME = "clubChallengeIcon";

    [InjectFromServiceLocator] protected readonly IClubChallengeDataUpdater _clubChallengeDataUpdater = null!;
    [InjectFromServiceLocator] protected readonly EventFlowCatalogue _flows = null!;
    [InjectFromServiceLocator] protected readonly EventBoards _boards = null!;

    private IClubChallengeIconFlowHandler _eventFlowHandler = null!;
    private IClubChallengeIconFlowHandler _eventPopupOpeningHandler = null!;

    public ClubChallengeIconContext()
    {
        claimAvailable = false;
        this.setCommand("clicked", onClicked);
    }

    public bool claimAvailable { get => getValue<bool>(); private set => setValue(value); }

    protected void onClicked() => _boards.openIfFree(GameEventType.ClubChallenge, () =>
    {
        var ended = new TaskCompletionSource();
        _eventFlowHandler.executeFlow(() => _eventPopupOpeningHandler.executeFlow(ended.SetResult));
        return ended.Task;
    });

    [OnFieldsInjected]
    protected void onInitialized()
    {
        _eventFlowHandler = handlerOf(
            _flows.entry<ClubChallengeGroupIconJoinFlowCondition, ClubChallengeJoinFlow>(),
            _flows.entry<ClubChallengeClaimRewardFlowCondition, ClubChallengeClaimRewardFlow>());
        _eventPopupOpeningHandler = handlerOf(
            _flows.entry<ClubChallengeOpenGroupsFlowCondition, ClubChallengeOpenGroupsFlow>(),
            _flows.entry<ClubChallengeOpenChallengeTabFlowCondition, ClubChallengeOpenChallengeTabFlow>());
        _clubChallengeDataUpdater.onUpdated += data => claimAvailable = data.hasRewardToApply;
    }

    private static ClubChallengeIconFlowHandler handlerOf(params FlowEntry[] entries) => new(new EventFlowFactory(() => entries));
}
