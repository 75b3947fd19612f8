using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>Where the player stood in a leaderboard.</summary>
[KeepsUnknown]
public sealed class LeaderboardData
{
    public int leaderboardPosition = int.MaxValue;
    public int leaderboardId = -1;
    [OmitNull] public Dictionary<int, int> leaderboardLevels = [];

    public void resetLeaderboardPosition() => leaderboardPosition = int.MaxValue;
}
