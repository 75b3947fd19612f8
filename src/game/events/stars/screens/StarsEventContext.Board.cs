using System.Numerics;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>The rows and the next goal.</summary>
public sealed partial class StarsEventContext
{
    private const float TIME_TO_PASS_ONE_LEADERBOARD_POSITION = 0.08f;
    private const float MIN_MOVING_DURATION = 0.3f;

    /// <summary>Seconds after which nobody waits any longer for a row that is late.</summary>
    private const float MOVE_PATIENCE = 2;

    private readonly SceneEvent _movePlayerToPosition = new();
    private readonly SceneEvent<bool> _setScrollEnabled = new();
    [InjectFromServiceLocator] private readonly ILocalizationManager _texts = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;
    private List<ScrollListPlayerItemContext> _rows = [];
    private ScrollListPlayerItemContext? _followPlayer;
    private StarsEventRewardGoalContext? _goal;
    private Action? _waitingFill;
    private int _holds;

    /// <summary>The player's place from 0, or -1 where they have no row.</summary>
    public int currentPosition { get; private set; } = -1;

    public ScrollListPlayerItemContext? playerItemContext { get; private set; }

    private int from { get => getValue<int>(); set => setValue(value); }

    private int to { get => getValue<int>(); set => setValue(value); }

    public void fill(StarsEventData data) => fill(data, hasPlayerWon: false);

    /// <summary>Shows the player at the place that they had before the stars which they see arrive now.</summary>
    public void fillAndRunWinAnimations(StarsEventData data) => fill(data, hasPlayerWon: true);

    public Transform? getTargetItemRectTransform() => playerItemContext?.getStarRectTransform();

    public void setScrollEnabled(bool isEnabled) => _setScrollEnabled.invoke(isEnabled);

    public void setPrevPlayerPosition() => this["position"] = from;

    public void disableLastBoxIcon() => playerItemContext?.setLastBoxActive(false);

    /// <summary>
    /// Keeps new data off the board while something plays on it: new rows would take the ground from under one that climbs.
    /// </summary>
    public async Task holdStill(Func<Task> scene)
    {
        _holds++;
        try
        {
            await scene();
        }
        finally
        {
            if (--_holds == 0)
                _waitingFill?.Invoke();
        }
    }

    /// <summary>Lets the player's row climb to its place, and ends when it is there.</summary>
    public async Task movePlayerToHisPosition()
    {
        if (!isBoardOpen)
            return;
        var duration = Math.Max(MIN_MOVING_DURATION, Math.Abs(from - to) * TIME_TO_PASS_ONE_LEADERBOARD_POSITION);
        var (hasArrived, latest) = (false, World.current.clock.time + duration + MOVE_PATIENCE);
        (this["needToMoveScroll"], this["duration"]) = (true, duration);
        this["movePlayerToPositionComplete"] = () => { hasArrived = true; };
        _movePlayerToPosition.invoke();
        await FlowWaits.until(() => hasArrived || World.current.clock.time > latest);
        updatePlayerPosition();
    }

    /// <summary>Ends when nothing plays on the board any more, also on one that has been closed.</summary>
    public Task cameToRest() => FlowWaits.until(() => _holds == 0);

    /// <summary>Gives the player's row its new place, and those that it has passed theirs.</summary>
    public void updatePlayerPosition()
    {
        if (playerItemContext is not { } own || from == to || !_rows.Remove(own))
            return;
        _rows.Insert(to, own);
        for (var i = to; i <= from; i++)
            _rows[i].setPosition(i + 1);
        _followPlayer?.setPosition(to + 1);
        from = to;
    }

    public StarsEventRewardGoalContext? getNextGoalItem() =>
        _goal is { state: StarsEventRewardGoalContext.State.RewardsAvailable } ? _goal : null;

    /// <summary>A box that was just won stays the goal until its win has been shown.</summary>
    public StarsEventRewardGoalContext? getWonReward() => _goal;

    public Vector3 getRewardPosition() => getWonReward()?.position ?? Vector3.Zero;

    public void addEarnStarsOnAllGoals() => _goal?.addEarnStar();

    public void substructEarnStarsOnAllGoals() => _goal?.substructEarnStar();

    private void fill(StarsEventData data, bool hasPlayerWon)
    {
        _waitingFill = _holds > 0 ? () => fill(data, hasPlayerWon) : null;
        if (_waitingFill != null)
            return;
        var reply = data.response.data;
        (isAvailable, this["isStarActive"], _rows) = (data.cooldown > 0, false, []);
        if (reply.leaderboard.Count > 0)
        {
            fillRows(reply, hasPlayerWon);
            updateRewardGoals(reply);
            (this["movePlayerToPosition"], this["setScrollEnabled"]) = (_movePlayerToPosition, _setScrollEnabled);
            this["bse"] = reply.type == StarsEventType.STARS_EVENT_FOR_BEGINNERS;
        }
        setItems(_rows);
    }

    private void fillRows(GetStarsEventCommand.Response.Data reply, bool hasPlayerWon)
    {
        var shown = reply.leaderboard
            .OrderByDescending(entry => hasPlayerWon && isMe(entry) ? scoreBefore(entry.score) : entry.score).ToList();
        currentPosition = reply.leaderboard.OrderByDescending(static entry => entry.score).ToList().FindIndex(isMe);
        (from, to) = (shown.FindIndex(isMe), currentPosition);
        (this["position"], this["currentPosition"]) = (from, currentPosition);
        _rows = [.. shown.Select(createRow)];
        if (from < 0)
            return;
        playerItemContext = _rows[from];
        registerContext("followPlayer", _followPlayer = createRow(shown[from], from));

        int scoreBefore(int score) => score - Math.Max(1, _progress.player.starsEventData.countUnseenStars(score));

        ScrollListPlayerItemContext createRow(GetStarsEventCommand.LeaderboardItem entry, int index) =>
            new(index + 1, isMe(entry), avatarOf(entry), "player", entry.name, entry.score, entry.receivedRewards, reply.rewards);
    }

    private void updateRewardGoals(GetStarsEventCommand.Response.Data reply)
    {
        _goal = createGoals(reply).FirstOrDefault(static goal => goal.state == StarsEventRewardGoalContext.State.RewardsAvailable);
        _goal?.markAsNext();
        registerContext("rewardGoals", new DataListContext(_goal == null ? [] : [_goal]));
    }

    private IEnumerable<StarsEventRewardGoalContext> createGoals(GetStarsEventCommand.Response.Data reply)
    {
        var own = reply.leaderboard.Find(isMe) ?? new();
        var previous = 0;
        foreach (var (key, box) in reply.rewards)
        {
            var progress = (float)(own.score - previous) / Math.Max(1, box.level - previous);
            yield return new(Math.Max(0, box.level - own.score), progress, own.receivedRewards.ContainsKey(key),
                key == reply.rewardsToApply.FirstOrDefault()?.id, key, box, _texts);
            previous = box.level;
        }
    }
}
