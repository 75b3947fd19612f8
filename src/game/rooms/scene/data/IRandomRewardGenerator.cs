namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Picks a reward, and remembers it for whoever shows it.</summary>
public interface IRandomRewardGenerator
{
    /// <summary>The id of the reward; 0 when there is none to pick.</summary>
    int generateRewardId();

    int getLastGeneratedReward();
}
