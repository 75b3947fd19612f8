/*
 * Translates between the server's star rush messages and the types the rest of the event uses.
 * Replies become StarRushData, that data becomes what the expiration monitor follows, and general
 * event requests become star rush actions.
 */
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Timers;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Rush;

/// <summary>Turns replies and requests into what the star rush works with.</summary>
public static class StarRushExtentions
{
    /// <summary>
    /// A missing reply, or one without data, gives StarRushData.Empty, so callers need no null
    /// check. USER_NOT_JOINED counts as available beside SUCCESS: the race is there to be joined,
    /// and joined tells the two cases apart.
    /// </summary>
    public static StarRushData asStarRushData(this GetStarRushEventCommand.Response? response) =>
        response is not { data: var data } ? StarRushData.Empty : new()
        {
            id = data.id,
            available = response.status_code is StatusCode.SUCCESS or StatusCode.USER_NOT_JOINED,
            cooldown = EventExpirationDataProvider.clamp(data.cooldown),
            joined = data.joined,
            leaderboard = [.. data.leaderboard],
            complete = data.complete,
            finished = data.finished,
            rewardIdToApply = data.rewardIdToApply,
            rewardId = data.rewardId,
            currentStars = data.currentStars,
            maxStars = data.maxStars,
        };

    public static IEventExpiratonDataProvider asExpirationData(this StarRushData data) => new EventExpirationDataProvider(data.cooldown);

    /// <summary>
    /// Only a win and a loss have actions of their own; any other request becomes Status.
    /// </summary>
    public static GetStarRushEventCommand.ActionType asStarRushQuestEventType(this EventsDataUpdater.RequestType request) => request switch
    {
        EventsDataUpdater.RequestType.WIN => GetStarRushEventCommand.ActionType.Win,
        EventsDataUpdater.RequestType.LOSE => GetStarRushEventCommand.ActionType.Lose,
        _ => GetStarRushEventCommand.ActionType.Status,
    };
}
