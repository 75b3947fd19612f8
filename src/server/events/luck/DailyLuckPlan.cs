namespace Velmora.Server.Events.Luck;

/// <summary>The rewards of the seven days, which begin again after the last.</summary>
public sealed class DailyLuckPlan
{
    /// <summary>As many as the game has cards.</summary>
    public const int DAYS = 7;

    public List<int> rewardIds = [];

    public void check()
    {
        if (rewardIds.Count != DAYS)
            throw new InvalidDataException($"there must be {DAYS} rewardIds");
    }
}
