namespace Velmora.Game.Events.Island;

/// <summary>Asks the server about the quest. A request without a reply fails, and announces nothing.</summary>
public interface IIslandQuestDataRequester
{
    event Action<IslandQuestData> onDataUpdated;

    Task<IslandQuestData> requestAsync(GetIslandQuestEventCommand.ActionType action);

    /// <param name="debugDelta">Seconds by which a tester moves the quest's clock.</param>
    Task<IslandQuestData> requestAsync(GetIslandQuestEventCommand.ActionType action, int debugDelta);
}
