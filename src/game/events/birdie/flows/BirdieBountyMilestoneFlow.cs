/*
 * Plays the controller's win streak show as a flow, which therefore ends only after the popup has
 * closed.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Shows a complete streak without claiming it.</summary>
public sealed class BirdieBountyMilestoneFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IBirdieBountyController _controller = null!;

    protected override Task run() => _controller.showWinStreak();
}
