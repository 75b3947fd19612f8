namespace Velmora.Game.Tracking;

/// <summary>The points of the game at which analytics take note, by their class.</summary>
public interface ITriggerPointsHolder
{
    /// <summary>Stores a point in place of an earlier one of its class.</summary>
    void registerTriggerpoint<T>(T triggerPoint) where T : class;

    /// <summary>The point of that class, or null.</summary>
    T? get<T>() where T : class;
}
