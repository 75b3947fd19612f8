namespace Velmora.Game.Events.Cup;

/// <summary>Asks the server about the cup. Every request ends with a state: the empty one where it has failed.</summary>
public interface IDesignersCupDataRequester
{
    event Action<DesignersCupData> onDataUpdated;

    /// <summary>Keeps the complexity of the level that starts, for the report of its win.</summary>
    void setCurrentLevelComplexity();

    void request(GetDesignersCupEventCommand.ActionType action, Action<DesignersCupData> onComplete);

    /// <param name="deltaDebug">Seconds by which a tester moves the cup's clock.</param>
    void request(GetDesignersCupEventCommand.ActionType action, Action<DesignersCupData> onComplete, int deltaDebug);
}
