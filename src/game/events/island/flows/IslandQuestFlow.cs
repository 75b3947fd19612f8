using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Island.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>What the flows of the island quest work with.</summary>
public abstract class IslandQuestFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly IslandQuestDataHolder _holder = null!;
    [InjectFromServiceLocator] protected readonly IModel _model = null!;
    [InjectFromServiceLocator] protected readonly IslandQuestCompleter _completer = null!;
    [InjectFromServiceLocator] protected readonly IIslandQuestDataRequester _requester = null!;
    [InjectFromServiceLocator] protected readonly IEventsStatusRequester _eventsStatusRequester = null!;

    protected IslandQuestContext screen => _model.getContext<IslandQuestContext>(IslandQuestContext.NAME)!;

    protected IslandQuestData data => _holder.getData();

    /// <summary>Ends the quest on the server.</summary>
    /// <returns>What has been paid and only has to be shown; null where the server has refused or not answered in time.</returns>
    protected async Task<GetIslandQuestEventCommand.RewardToApply?> complete()
    {
        var completion = _completer.complete();
        if (!await completion.patiently())
            return null;
        var reply = await completion;
        if (reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS)
            return reply.data;
        Log.error($"{GetType().Name} response.status_code: {reply.status_code}");
        return null;
    }

    /// <summary>Learns what comes after the quest.</summary>
    protected Task refresh() =>
        Task.WhenAll(_requester.requestAsync(GetIslandQuestEventCommand.ActionType.Status), _eventsStatusRequester.requestAsync())
            .patiently();
}
