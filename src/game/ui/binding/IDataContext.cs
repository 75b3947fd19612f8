namespace Velmora.Game.Ui.Binding;

/// <summary>A named bag of values, commands and further contexts in the model's tree.</summary>
public interface IDataContext
{
    /// <summary>The names from the root down to here, joined by dots.</summary>
    string path { get; }

    /// <summary>The full path and a dot, ready for a value's name.</summary>
    string pathWithDot { get; }

    /// <summary>The name under which it is registered; empty until then.</summary>
    string contextName { get; }

    /// <summary>A name of its own that never changes.</summary>
    string id { get; }

    /// <summary>The model to whose tree it belongs, or null.</summary>
    IModel? model { get; set; }

    /// <summary>Raised when it is taken out of its place, to let go of what it holds.</summary>
    event Action unregistered;

    /// <summary>A value by name; storing tells all listeners at once.</summary>
    object? this[string valueName] { get; set; }

    /// <summary>The context below with that full path, or null.</summary>
    IDataContext? getContextByPath(string fullPath);

    /// <summary>Puts a context below this one, in place of the one that had the name before.</summary>
    void registerContext(string name, IDataContext child);

    /// <summary>The value at a full path, or null.</summary>
    object? getValueByPath(string fullPath);

    /// <summary>The value at a full path; false when the context that would hold it is missing.</summary>
    bool tryToGetValueByPath(string fullPath, out object? value);

    /// <summary>An own value; false when there is none of that name.</summary>
    bool tryToGetValueByName(string name, out object? value);

    /// <summary>Tells the listeners of all values here and below.</summary>
    void notifyAll();

    /// <summary>Raises <see cref="unregistered"/>.</summary>
    void onUnregistered();

    /// <summary>Takes the context of that name away.</summary>
    void unregisterContext(string name);
}
