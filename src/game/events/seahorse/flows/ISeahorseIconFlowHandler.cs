namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Runs what a press on the race's icon leads to.</summary>
public interface ISeahorseIconFlowHandler
{
    void executeFlow(Action complete);
}
