using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Framework;
using static Velmora.Game.Events.Stars.Data.GetStarsEventCommand;

namespace Velmora.Game.Events.Stars.Data;

/// <inheritdoc cref="IStarsEventDataRequester"/>
public sealed class StarsEventDataRequester(IStarsEventLevelDataCollector collector, StarsEventBoxes boxes)
    : EventDataRequester<StarsEventData>, IStarsEventDataRequester
{
    public Task<StarsEventData> requestAsync(ActionType actionType, int deltaDebug) =>
        request(actionType, collector.getLevelsToSend(), deltaDebug);

    public Task<StarsEventData> requestAsync(ActionType actionType, StarsEventPersistenceData.Status requestStatus, int deltaDebug) =>
        request(actionType, collector.getLevelsToSend(requestStatus), deltaDebug);

    private async Task<StarsEventData> request(ActionType action, List<StarsEventPersistenceData.LevelItem> levels, int deltaDebug)
    {
        var reply = await ask(new GetStarsEventCommand(deviceId, action, action == ActionType.LevelWinOrLose ? levels : [],
            _levelProgression.getLevelNumber(), deltaDebug));
        return announce(boxes.withoutPaid(new StarsEventData(reply, () => deviceId)));
    }
}
