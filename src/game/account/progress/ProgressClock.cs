using Velmora.Game.Core.Time;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// Keeps what a progress has for a time in step with <see cref="PlayerTime"/>. Where that was set, and didn't pass, the ends are
/// set with it. Whether it passed while the game was closed nobody knows: what it took then comes back when it turns out wrong.
/// </summary>
internal sealed class ProgressClock
{
    /// <summary>Clocks that are right differ by some seconds.</summary>
    private const int LARGEST_DIFFERENCE = 60;

    private PlayerData? _player;
    private double _seenAt;

    /// <returns>Whether a clock was wrong, so that ends have moved.</returns>
    public bool follow(PlayerData? player)
    {
        if (player == null || !PlayerTime.isKnown)
            return false;
        var (passedTime, before) = (World.current.clock.passedTime, player.clock);
        var hasMoved = player == _player ? follow(player, PlayerTime.now, passedTime - _seenAt) : followAfterPause(player);
        if (player == _player && player.clock == before)
            return hasMoved;
        (_player, _seenAt) = (player, passedTime);
        if (!PlayerTime.isDevices)
            (player.serverClock, player.deviceClock) = (player.clock, TimeUtils.getUnixTimestamp());
        return hasMoved;
    }

    /// <summary>Where the ends are those of another clock, that is exchanged: the device's tells how long the pause was.</summary>
    private static bool followAfterPause(PlayerData player)
    {
        var isServers = player.clock != 0 && player.clock == player.serverClock;
        if (isServers != PlayerTime.isDevices)
            return follow(player, PlayerTime.now, null);
        return isServers
            ? follow(player, player.deviceClock, 0) | follow(player, PlayerTime.now, null)
            : follow(player, TimeUtils.getUnixTimestamp(), null) | follow(player, PlayerTime.now, 0);
    }

    /// <param name="player">The progress.</param>
    /// <param name="now">What the clock says.</param>
    /// <param name="passed">The seconds since the progress last saw it, where they were counted.</param>
    private static bool follow(PlayerData player, int now, double? passed)
    {
        if (player.clock == 0)
            player.clock = now;
        var step = unchecked(now - player.clock);
        var error = step - (int)(passed ?? Math.Max(0, step));
        if (Math.Abs(error) > LARGEST_DIFFERENCE)
            moveEnds(player, error);
        else if (step < 0)
            return false;
        else if (passed == null && step > LARGEST_DIFFERENCE)
            remember(player, step);
        player.clock = now;
        return Math.Abs(error) > LARGEST_DIFFERENCE;
    }

    private static void moveEnds(PlayerData player, int error)
    {
        var unseen = player.unseenTime ?? new UnseenTime();
        var wrongSeconds = Math.Clamp(-error, 0, unseen.seconds);
        var start = player.clock + error;
        player.livesData.timestamp += error;
        // What is over stays as it is where it can: to the server a new end looks as if something had been played.
        player.changeEnds((thing, end) =>
        {
            var left = getLeft(player.clock, end) + unseen.takenBy(wrongSeconds, thing);
            return left > 0 || getLeft(start, end) > 0 ? start + left : end;
        });
        // Once: nothing lasts longer than it was given for, however often a clock is set.
        if (wrongSeconds > 0)
            player.unseenTime = null;
    }

    private static void remember(PlayerData player, int seconds)
    {
        var unseen = new UnseenTime { seconds = seconds };
        player.changeEnds((thing, end) =>
        {
            if (getLeft(player.clock, end) is > 0 and var left)
                unseen.left[thing] = left;
            return end;
        });
        if (unseen.left.Count > 0)
            player.unseenTime = unseen;
    }

    private static int getLeft(int since, int end) => end == 0 ? 0 : Math.Max(0, unchecked(end - since));
}
