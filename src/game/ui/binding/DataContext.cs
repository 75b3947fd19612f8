using System.Runtime.CompilerServices;

namespace Velmora.Game.Ui.Binding;

/// <summary>
/// The base of every context. Derived classes offer their values as typed properties stored under the property's own name.
/// </summary>
public class DataContext : IDataContext
{
    private IModel? _model;
    private DataContext? _parent;
    private string? _path;
    private int? _hash;
    private string _pathWithDot = "";
    private readonly Dictionary<string, object?> _values = [];
    private readonly List<string> _valueNames = [];
    private readonly Dictionary<string, string> _valuePaths = [];
    private readonly Dictionary<string, DataContext> _children = [];
    private readonly Dictionary<string, DataContext>.AlternateLookup<ReadOnlySpan<char>> _childrenByName;

    /// <summary>Makes an empty context.</summary>
    public DataContext() => _childrenByName = _children.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <inheritdoc/>
    public event Action unregistered = static () => { };

    /// <inheritdoc/>
    public string contextName { get; private set; } = "";

    /// <inheritdoc/>
    public string id { get; protected init; } = Guid.NewGuid().ToString("D");

    /// <inheritdoc/>
    public string path
    {
        get
        {
            if (_path == null)
            {
                _path = _parent is { path.Length: > 0 } ? _parent.pathWithDot + contextName : contextName;
                _pathWithDot = _path + ".";
            }
            return _path;
        }
    }

    /// <inheritdoc/>
    public string pathWithDot
    {
        get
        {
            _ = path;
            return _pathWithDot;
        }
    }

    /// <inheritdoc/>
    public IModel? model
    {
        get
        {
            var top = this;
            while (top._parent != null)
                top = top._parent;
            return top._model;
        }
        set => _model = value;
    }

    /// <inheritdoc/>
    public object? this[string valueName]
    {
        get => _values.GetValueOrDefault(valueName);
        set => store(valueName, value);
    }

    /// <inheritdoc/>
    public IDataContext? getContextByPath(string fullPath)
    {
        // Nearly always the next name leads on, and a list may have thousands of children.
        if (fullPath.StartsWith(path, StringComparison.Ordinal)
            && (path.Length == 0 || fullPath.StartsWith(pathWithDot, StringComparison.Ordinal)))
        {
            var rest = fullPath.AsSpan(path.Length == 0 ? 0 : pathWithDot.Length);
            var dot = rest.IndexOf('.');
            if (_childrenByName.TryGetValue(dot < 0 ? rest : rest[..dot], out var next))
                return dot < 0 ? next : next.getContextByPath(fullPath);
        }
        foreach (var child in _children.Values)
            if (child.path == fullPath)
                return child;
        foreach (var child in _children.Values)
            if (fullPath.StartsWith(child.pathWithDot, StringComparison.Ordinal))
                return child.getContextByPath(fullPath);
        return null;
    }

    /// <inheritdoc/>
    public void registerContext(string name, IDataContext child)
    {
        if (child is not DataContext context)
            throw new InvalidCastException(
                $"\"{name}\" can't be registered: {child?.GetType().Name ?? "nothing"} is not a {nameof(DataContext)}");
        if (_children.TryGetValue(name, out var before))
            before.onUnregistered();
        _children[name] = context;
        context._parent = this;
        context.contextName = name;
        context.forgetPath();
        if (model != null)
            context.notifyAll();
    }

    /// <inheritdoc/>
    public object? getValueByPath(string fullPath)
    {
        tryToGetValueByPath(fullPath, out var value);
        return value;
    }

    /// <inheritdoc/>
    public bool tryToGetValueByPath(string fullPath, out object? value)
    {
        var contextPath = Utills.getContextPath(fullPath);
        var context = contextPath.Length == 0 ? this : getContextByPath(contextPath);
        value = context?[Utills.getValueName(fullPath)];
        return context != null;
    }

    /// <inheritdoc/>
    public bool tryToGetValueByName(string name, out object? value) => _values.TryGetValue(name, out value);

    /// <inheritdoc/>
    public void notifyAll()
    {
        foreach (var name in _valueNames.ToArray())
            model?.valueChanged(pathOf(name), _values[name]);
        if (path.Length > 0)
            model?.contextChanged(path);
        foreach (var child in _children.Values.ToArray())
            child.notifyAll();
    }

    /// <inheritdoc/>
    public void onUnregistered() => unregistered();

    /// <inheritdoc/>
    public void unregisterContext(string name)
    {
        if (_children.TryGetValue(name, out var child))
            child.onUnregistered();
        _children.Remove(name);
    }

    /// <summary>Changes with name and id; two readings without a change between them are the same.</summary>
    public override int GetHashCode() => _hash ??= hashOf(contextName + id);

    /// <summary>Contexts are equal only to themselves.</summary>
    public override bool Equals(object? other) => ReferenceEquals(this, other);

    /// <summary>An own value as a certain type. A missing number or flag, and a value of another type, are errors.</summary>
    protected T? getValue<T>([CallerMemberName] string name = "") => Values.cast<T>(this[name], pathOf(name));

    /// <summary>Stores a value and tells all listeners at once, also when it is the same as before.</summary>
    protected void setValue<T>(T value, [CallerMemberName] string name = "") => store(name, Values.box(value));

    /// <summary>The context directly below, or null; another type is an error.</summary>
    protected T? getContext<T>([CallerMemberName] string name = "") where T : class, IDataContext =>
        Values.cast<T>(_children.GetValueOrDefault(name), pathOf(name));

    /// <summary>Registers a context under the name of the property that holds it.</summary>
    protected void registerContextImplicitly(IDataContext child, [CallerMemberName] string name = "") => registerContext(name, child);

    private void store(string name, object? value)
    {
        if (!_values.ContainsKey(name))
            _valueNames.Add(name);
        _values[name] = value;
        model?.valueChanged(pathOf(name), value);
    }

    private string pathOf(string valueName)
    {
        if (path.Length == 0)
            return valueName;
        if (!_valuePaths.TryGetValue(valueName, out var full))
            _valuePaths[valueName] = full = _pathWithDot + valueName;
        return full;
    }

    private void forgetPath()
    {
        _path = null;
        _hash = null;
        _valuePaths.Clear();
        foreach (var child in _children.Values)
            child.forgetPath();
    }

    private static int hashOf(string text)
    {
        unchecked
        {
            var hash = 5381;
            foreach (var letter in text)
                hash = hash * 33 + letter;
            return hash;
        }
    }
}
