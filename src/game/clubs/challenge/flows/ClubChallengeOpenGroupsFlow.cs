using Velmora.Game.App.Session;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Does what the room's club button does.</summary>
public sealed class ClubChallengeOpenGroupsFlow : IEventFlow
{
    private const string NAVIGATION_CONTEXT_OPEN_GROUPS = "openGroups";

    public void execute(Action next)
    {
        GameSession.getModel().runCommand(NAVIGATION_CONTEXT_OPEN_GROUPS);
        next();
    }
}
