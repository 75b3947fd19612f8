/*
 * Builds the leaderboard rows from the race data and remembers the player's own row. The popup
 * context changes the score on that row while stars fly, without rebuilding the list.
 */
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>The racers by their places. Without a row of the player, the operations on it do nothing.</summary>
public sealed class StarRushLeaderboardContext : LeaderboardContext
{
    public const string NAME = "starRushLeaderboard";

    private StarRushPlayerItemContext? _playerItem;

    public void fill(StarRushData data)
    {
        // Data without a leaderboard leaves the rows already shown in place.
        if (!data.hasLeaderboard())
            return;
        // Places follow the order of the list, counted from 1; the scores are not sorted here.
        var rows = data.leaderboard
            .Select((entry, index) => new StarRushPlayerItemContext(index + 1, isMe(entry), avatarOf(entry), entry.name, entry.score,
                data.rewardId, data.maxStars))
            .ToList();
        // If the new list lacks the player, the earlier row is kept.
        _playerItem = rows.Find(static row => row.me) ?? _playerItem;
        setItems(rows);
    }

    public void addScore() => _playerItem?.addScore();

    public void setScore(int score) => _playerItem?.setScore(score);

    public void substractScore(int score) => _playerItem?.substractScore(score);

    public Transform? getPlayerStarIconTransform() => (_playerItem?["getStarIconTransform"] as Func<Transform?>)?.Invoke();
}
