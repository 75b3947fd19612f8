/*
 * Wraps one server reply on the stars event and answers questions about it: whether it is
 * available, active or expired, and what the player has won. The score is not stored but looked up
 * in the leaderboard by device id. A changed reply is a new object: without and at build one and
 * leave this one as it is.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Framework.Timers;
using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>What one reply says of the stars event.</summary>
public sealed class StarsEventData(GetStarsEventCommand.Response response, Func<string> getPlayerDeviceId)
{
    /// <summary>What is held before the first reply.</summary>
    public static StarsEventData Empty { get; } = new(new() { status_code = StatusCode.NONE }, static () => "");

    public GetStarsEventCommand.Response response { get; } = response;

    public Func<string> getPlayerDeviceId { get; } = getPlayerDeviceId;

    public StarsEventType Type => data.type;

    /// <summary>Seconds until the event ends.</summary>
    public int cooldown => EventExpirationDataProvider.clamp(data.cooldown);

    /// <summary>The stars of this device's player.</summary>
    public int score => getPlayerScore(getPlayerDeviceId);

    private GetStarsEventCommand.Response.Data data => response.data;

    /// <summary>
    /// Compares by identity, so a reply with the same content does not count as empty. For that
    /// reason at must return Empty itself and not a copy.
    /// </summary>
    public bool isEmpty() => this == Empty;

    /// <summary>
    /// Any status of a received reply other than ACTION_IS_NOT_AVAILABLE passes, whereas
    /// isEventActive insists on SUCCESS.
    /// </summary>
    public bool isAvailable() => !isNotAvailable();

    public bool statusInNotAvailable() => response.status_code == StatusCode.ACTION_IS_NOT_AVAILABLE;

    public bool isNotAvailable() => isEmpty() || statusInNotAvailable();

    public bool isEventExpired() => !isEmpty() && cooldown == 0;

    public bool isEventExpired(StarsEventPersistenceData saved) => isEventExpired() && !saved.completed;

    public StarsEventType getEventType() => Type;

    public int getEventId() => data.id;

    public int getSubEventId() => data.subId;

    /// <summary>
    /// A player without a row in the leaderboard has 0 stars.
    /// </summary>
    public int getPlayerScore(Func<string> getDeviceId) => data.leaderboard.Find(row => row.deviceId == getDeviceId())?.score ?? 0;

    /// <summary>Whether a box lies ahead of the player of which some are left.</summary>
    public bool areRewardsAvailable(Func<string> getDeviceId) =>
        data.rewards.Values.Any(box => box.level > getPlayerScore(getDeviceId) && box.left != 0);

    /// <summary>
    /// With 7 stars and boxes at 5, 10 and 20, where the one at 10 has 0 left, the box at 20 keeps
    /// the event active. A left of -1 counts as available.
    /// </summary>
    public bool isEventActive() => response.status_code == StatusCode.SUCCESS && areRewardsAvailable(getPlayerDeviceId);

    public bool hasPlayerJustRecievedReward() => data.rewardsToApply.Count > 0;

    /// <summary>
    /// Skips boxes with a rewardId of 0, which hasPlayerJustRecievedReward does count.
    /// </summary>
    public bool hasRewardToApply() => data.rewardsToApply.Exists(static box => box.rewardId != 0);

    /// <summary>
    /// The count is checked first because Max throws when there are no boxes.
    /// </summary>
    public bool hasPlayerWonAllRewards() => getRewardsCount() > 0 && score >= data.rewards.Values.Max(static box => box.level);

    /// <summary>Whether one more star opens a box.</summary>
    public bool isNextStarMilestone() => data.rewards.Values.Any(box => box.level == score + 1 && box.left != 0);

    public int getRewardId() => data.rewardsToApply.FirstOrDefault()?.rewardId ?? 0;

    public int getBonusRewardId() => data.bonusReward;

    public int getRewardsCount() => data.rewards.Count;

    /// <summary>This reply without some of the earned boxes.</summary>
    public StarsEventData without(Predicate<GetStarsEventCommand.RewardToApply> isDropped) =>
        data.rewardsToApply.Exists(isDropped)
            ? with(data with { rewardsToApply = data.rewardsToApply.FindAll(box => !isDropped(box)) })
            : this;

    /// <summary>This reply as of a later moment.</summary>
    public StarsEventData at(int secondsLeft) => isEmpty() ? this : with(data with { cooldown = secondsLeft });

    /// <summary>
    /// The changed record is a shallow copy that shares its leaderboard and rewards with the old
    /// one, so altering those collections would show in both.
    /// </summary>
    private StarsEventData with(GetStarsEventCommand.Response.Data changed) =>
        new(new() { status_code = response.status_code, ts = response.ts, data = changed }, getPlayerDeviceId);
}
