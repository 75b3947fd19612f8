using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Explains the challenge. Its button joins; closing it another way doesn't.</summary>
public sealed class ClubChallengeJoinFlow : IEventFlow
{
    [InjectFromServiceLocator] private readonly IClubChallengeJoiner _clubChallengeJoiner = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeIntroPopupApperanceController _introPopupApperanceController = null!;

    public void execute(Action next)
    {
        _introPopupApperanceController.subscribeOnJoinBtnPressed(_clubChallengeJoiner.joinToEvent);
        _introPopupApperanceController.subscribeOnPopupClosed(next);
        _introPopupApperanceController.showPopup(this);
    }
}
