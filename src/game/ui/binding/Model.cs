/*
 * Joins a tree of contexts with two tables of listeners keyed by full path. Reads, commands and
 * registrations go to the root context, and Values.cast checks the type of what comes back.
 * valueChanged and contextChanged look up one exact path and call a copy of its listeners, so a
 * listener may register or unregister while it runs. Neither table has a lock, which is why a
 * finalizer posts its removal to the main loop.
 */
using System.Buffers;

namespace Velmora.Game.Ui.Binding;

/// <inheritdoc/>
public sealed class Model : IModel
{
    private static readonly Shared<Model> _instance = new(static () => new Model());

    private readonly DataContext _rootContext = new();
    private readonly Dictionary<string, LinkedList<Action<object?>>> _valueListeners = [];
    private readonly Dictionary<string, HashSet<Action>> _contextListeners = [];
    /// <summary>
    /// Read once at construction; without a world at that moment it stays null and finalizers post
    /// nothing.
    /// </summary>
    private readonly MainLoop? _loop = World.currentOrNull?.loop;

    /// <summary>Makes a model with an empty root.</summary>
    public Model() => _rootContext.model = this;

    /// <summary>The model of the running game.</summary>
    public static Model instance => _instance.value;

    /// <inheritdoc/>
    public void valueChanged(string path, object? value)
    {
        if (!_valueListeners.TryGetValue(path, out var listeners) || listeners.Count == 0)
            return;
        var count = listeners.Count;
        // The pool may hand out a longer array, so the loop stops at count. A listener that an
        // earlier one takes off in this round is still called, and one added waits for the next
        // store.
        var called = ArrayPool<Action<object?>>.Shared.Rent(count);
        listeners.CopyTo(called, 0);
        try
        {
            for (var i = 0; i < count; i++)
                called[i](value);
        }
        finally
        {
            // Returned even when a listener throws, and cleared so that the pool keeps no listener
            // alive.
            ArrayPool<Action<object?>>.Shared.Return(called, true);
        }
    }

    /// <inheritdoc/>
    public void contextChanged(string path)
    {
        if (!_contextListeners.TryGetValue(path, out var listeners))
            return;
        foreach (var listener in listeners.ToArray())
            listener();
    }

    /// <inheritdoc/>
    public IDataContext? getContext(string path) => _rootContext.getContextByPath(path);

    /// <inheritdoc/>
    public T? getContext<T>(string path) where T : class, IDataContext => Values.cast<T>(getContext(path), path);

    /// <inheritdoc/>
    public IDataContext getRootContext() => _rootContext;

    /// <inheritdoc/>
    public IDisposable registerListener(string path, Action<object?> listener)
    {
        if (!_valueListeners.TryGetValue(path, out var listeners))
            _valueListeners[path] = listeners = [];
        // The list holds the node, not the returned object, so the caller must keep that object:
        // once it is collected, its finalizer takes the listener off. The same listener registered
        // twice gets two nodes, each removed on its own.
        return new NodeUnregisterer(listeners.AddLast(listener), path, this);
    }

    /// <inheritdoc/>
    public T? getValue<T>(string path) => Values.cast<T>(_rootContext.getValueByPath(path), path);

    /// <inheritdoc/>
    public bool tryToGetValue<T>(string path, out T? value)
    {
        var isFound = _rootContext.tryToGetValueByPath(path, out var found);
        // Null skips the cast, which would throw for a plain number: with T as int, an absent
        // value gives 0 here, while getValue throws.
        value = found == null ? default : Values.cast<T>(found, path);
        return isFound;
    }

    /// <inheritdoc/>
    public void runCommand(string path) => getValue<Action>(path)?.Invoke();

    /// <inheritdoc/>
    public void runCommand(string path, object? argument) => getValue<Action<object?>>(path)?.Invoke(argument);

    /// <inheritdoc/>
    public void registerContext(string name, IDataContext context)
    {
        _rootContext.registerContext(name, context);
        // Comes after the registration, so that listeners already find the context in the tree.
        contextChanged(context.path);
    }

    /// <inheritdoc/>
    public void registerContextListener(string path, Action listener)
    {
        if (!_contextListeners.TryGetValue(path, out var listeners))
            _contextListeners[path] = listeners = [];
        listeners.Add(listener);
    }

    /// <inheritdoc/>
    public void unregisterContextListener(Action listener)
    {
        // Dictionary.Remove leaves a running enumeration valid in modern .NET, which this loop
        // needs; adding a path here would make it throw.
        foreach (var (path, listeners) in _contextListeners)
            if (listeners.Remove(listener) && listeners.Count == 0)
                _contextListeners.Remove(path);
    }

    /// <inheritdoc/>
    public void unregisterContext(string name) => _rootContext.unregisterContext(name);

    private void unregisterListener(string path, LinkedListNode<Action<object?>> node)
    {
        // LinkedList.Remove throws for a node of another list, so a node that has left this path's
        // current list is passed over.
        if (!_valueListeners.TryGetValue(path, out var listeners) || node.List != listeners)
            return;
        listeners.Remove(node);
        // Many a path holds an id that never comes again.
        if (listeners.Count == 0)
            _valueListeners.Remove(path);
    }

    /// <summary>Takes one listener off its path when it is disposed, or when whoever held it is gone.</summary>
    public sealed class NodeUnregisterer : IDisposable
    {
        private bool _disposed;
        private readonly LinkedListNode<Action<object?>> _registeredNode;
        private readonly string _path;
        private readonly Model _model;

        internal NodeUnregisterer(LinkedListNode<Action<object?>> registeredNode, string path, Model model)
        {
            _registeredNode = registeredNode;
            _path = path;
            _model = model;
        }

        /// <summary>Finalizers run on a thread of their own, so the removal is left to the main loop.</summary>
        ~NodeUnregisterer() => _model._loop?.post(remove);

        /// <inheritdoc/>
        public void Dispose()
        {
            GC.SuppressFinalize(this);
            remove();
        }

        private void remove()
        {
            if (_disposed)
                return;
            _disposed = true;
            _model.unregisterListener(_path, _registeredNode);
        }
    }
}
