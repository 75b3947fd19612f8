using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>Drives the race's popup. Whatever waits for the player also ends when the popup is gone.</summary>
public interface ISeahorseRacePopupController
{
    /// <summary>Whether the popup shows the race itself, with nothing over it.</summary>
    bool isTrackShown { get; }

    /// <summary>Calls back once, when the next prize has been presented.</summary>
    void subscribeOnRewardClaimed(Action action);

    void unsubscribeOnRewardClaimed(Action action);

    void subscribeOnContinueClicked(Action action);

    void unsubscribeOnContinueClicked(Action action);

    void showIntroPopupState(SeahorseData seahorseData, Action onJoinClick);

    /// <summary>The track, on which nobody moves.</summary>
    SeahorseRacePopup? showLeaderboardPopupState(SeahorseData seahorseData);

    /// <summary>Ends when the seahorses have swum to their places.</summary>
    Task showLeaderboardPopupStateWithMoveAnimation(SeahorseData seahorseData);

    /// <summary>Lets the popup come in as it does after a win.</summary>
    void showRewardPopupAnimation();

    /// <summary>Ends when the player has opened the prize and collected what it holds.</summary>
    Task showRewardPopupState(int rewardPlace);

    void showTimesOverMiniPopup();

    void showRaceOverMiniPopup();

    void showYouWonMiniPopup();

    void hideMiniPopup();

    void setCloseButtonActive(bool isActive);

    /// <summary>A popup that is open keeps the state that it was shown with.</summary>
    void setData(SeahorseData data);

    /// <summary>Ends when the player has tapped the mark on their prize.</summary>
    Task playClaimPulseAnimation(int playerPosition);
}
