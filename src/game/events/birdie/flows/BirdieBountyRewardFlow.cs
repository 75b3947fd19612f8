using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Starts the reward of a complete streak, and shows it.</summary>
public sealed class BirdieBountyRewardFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyController _controller = null!;

    protected override async Task run()
    {
        await _requester.requestAsync(GetBirdieBountyCommand.ActionType.Claim).patiently();
        await _controller.showWinStreak();
    }
}
