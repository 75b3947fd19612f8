using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Shows the popup that explains the challenge. Each listener is called once.</summary>
public interface IClubChallengeIntroPopupApperanceController
{
    void showPopup(IEventFlow flow);

    void subscribeOnPopupClosed(Action callback);

    void subscribeOnJoinBtnPressed(Action callback);
}
