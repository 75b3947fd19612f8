using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <inheritdoc/>
public sealed class ClubChallengeIconFlowHandler(IEventFlowFactory factory) : IClubChallengeIconFlowHandler
{
    public void executeFlow(Action complete) => factory.create().executeOnce(complete);
}
