using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Asks for a leaderboard. No screen sends it today.</summary>
public sealed class GetLeaderboardCommand(string deviceId, string leaderboardId, Dictionary<int, int> levels)
    : SerializableServerCommand<GetLeaderboardCommand.Response>(name, deviceId)
{
    public const string name = "getLeaderboard";

    public readonly string leaderboardId = leaderboardId;
    public readonly Dictionary<int, int> levels = levels;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public int id;
            public List<LeaderboardItem> leaderboard = [];
        }
    }

    public sealed class LeaderboardItem
    {
        public string? name;
        public int score;
        public string? deviceId;
        public int avatarId;
    }
}
