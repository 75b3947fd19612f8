using Velmora.Game.App.Session;

namespace Velmora.Game.Tracking.Triggers;

/// <inheritdoc cref="ITrackingEventTriggerPoint"/>
public abstract class TrackingEventTriggerPoint : ITrackingEventTriggerPoint
{
    public event Action<object?>? onComplete;

    /// <summary>The point of that class in the running game; null where analytics don't run.</summary>
    public static T? find<T>() where T : TrackingEventTriggerPoint => GameSession.findService<ITriggerPointsHolder>()?.get<T>();

    protected void fire(object? value = null) => onComplete?.Invoke(value);

    /// <summary>Fires once for an installation, which the stored setting remembers.</summary>
    protected void fireOnce(string settingKey, object? value = null)
    {
        if (World.current.settings.getInt(settingKey) != 0)
            return;
        World.current.settings.setInt(settingKey, 1);
        fire(value);
    }
}
