namespace Velmora.Game.Content.Updates;

/// <inheritdoc cref="IConfigMonitor"/>
public sealed class ConfigMonitor : IConfigMonitor
{
    private readonly List<Action> _updateListeners = [];
    private bool _configsUpdated;

    public event Action onConfigsUpdated = delegate { };

    public void ensureConfigsUpdated(Action onUpdate)
    {
        if (_configsUpdated)
            onUpdate();
        else
            _updateListeners.Add(onUpdate);
    }

    /// <summary>Announces a load.</summary>
    public void configsUpdated()
    {
        _configsUpdated = true;
        onConfigsUpdated();
        Action[] listeners = [.. _updateListeners];
        _updateListeners.Clear();
        foreach (var listener in listeners)
            listener();
    }
}
