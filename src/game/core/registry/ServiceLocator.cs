namespace Velmora.Game.Core.Registry;

/// <inheritdoc cref="IServiceLocator"/>
public class ServiceLocator : IServiceLocator
{
    private readonly OrderedDictionary<Type, object?> _services = [];
    private readonly Dictionary<Type, List<Action<object?>>> _listenersDict = [];

    public virtual T getService<T>() => (T)getService(typeof(T))!;

    public virtual object? getService(Type serviceType) =>
        _services.TryGetValue(serviceType, out var service)
            ? service
            : throw new InvalidOperationException($"The requested service {serviceType.FullName} is not registered");

    public virtual void registerService<T>(T serviceToReg)
    {
        if (!_services.TryAdd(typeof(T), serviceToReg))
            throw new InvalidOperationException($"The registered service {typeof(T).FullName} is already registered");

        if (!_listenersDict.TryGetValue(typeof(T), out var waiters))
            return;
        for (var i = 0; i < waiters.Count; i++)
            waiters[i](serviceToReg);
    }

    public virtual void unregisterService<T>(T serviceToUnreg) => _services.Remove(typeof(T));

    public virtual bool hasService<T>() => _services.ContainsKey(typeof(T));

    public virtual void waitService<T>(Action<T>? callback)
    {
        if (_services.TryGetValue(typeof(T), out var service))
        {
            callback?.Invoke((T)service!);
            return;
        }

        if (!_listenersDict.TryGetValue(typeof(T), out var waiters))
            _listenersDict[typeof(T)] = waiters = [];
        waiters.Add(late => callback?.Invoke((T)late!));
    }

    /// <summary>Disposes every stored service in the order of registration and empties the registry.</summary>
    public virtual void Dispose()
    {
        // A service may unregister others while it is disposed.
        foreach (var service in _services.Values.ToArray())
            (service as IDisposable)?.Dispose();

        _services.Clear();
        _listenersDict.Clear();
        GC.SuppressFinalize(this);
    }
}
