namespace Velmora.Game.Events.Seahorse;

/// <summary>Pays the prize of a race, once.</summary>
public interface ISeahorseRewardApplier
{
    /// <param name="rewardId">0 or less pays nothing.</param>
    void applyReward(int rewardId, int raceId);
}
