namespace Velmora.Game.Tracking;

/// <inheritdoc cref="ITriggerPointsHolder"/>
public sealed class TriggerPointsHolder : ITriggerPointsHolder
{
    private readonly Dictionary<Type, object> _points = [];

    public void registerTriggerpoint<T>(T triggerPoint) where T : class => _points[typeof(T)] = triggerPoint;

    public T? get<T>() where T : class => (T?)_points.GetValueOrDefault(typeof(T));
}
