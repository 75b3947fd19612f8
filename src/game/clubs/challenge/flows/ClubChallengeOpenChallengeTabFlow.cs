using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Opens the clubs' window on the challenge.</summary>
public sealed class ClubChallengeOpenChallengeTabFlow : IEventFlow
{
    private const string NAVIGATION_CONTEXT_CLUB_CHALLENGE = "openClubChallenge";

    public void execute(Action next)
    {
        var model = GameSession.getModel();
        model.runCommand(NAVIGATION_CONTEXT_CLUB_CHALLENGE);
        if (model.groupsNavigation() is { } navigation)
        {
            navigation.arriveAt(GroupScreens.ClubChallengeScreen, navigation.wishes);
            navigation.showChallenge = true;
        }
        next();
    }
}
