namespace Velmora.Game.Rooms.Scene.Ui.Flows;

/// <summary>Presents the reward of a finished room, which is paid already, and then the rooms to go on with.</summary>
public interface IRoomRewardFlow
{
    event Action onComplete;

    event Action onShownRewards;

    event Action onStartClaimingRewards;

    event Action onClaimedRewards;

    /// <param name="rewardId">One that the configuration has.</param>
    void start(int rewardId);
}
