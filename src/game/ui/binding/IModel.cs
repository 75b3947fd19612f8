namespace Velmora.Game.Ui.Binding;

/// <summary>The one tree of named values and commands that feeds every screen, and the listeners on its dotted paths.</summary>
public interface IModel
{
    /// <summary>Tells the listeners of exactly this path that a value was stored, also when it is the same as before.</summary>
    void valueChanged(string path, object? value);

    /// <summary>Tells the context listeners of exactly this path.</summary>
    void contextChanged(string path);

    /// <summary>The context with that full path, or null. The root is never found this way.</summary>
    IDataContext? getContext(string path);

    /// <summary>The context with that full path as a certain type, or null; another type is an error.</summary>
    T? getContext<T>(string path) where T : class, IDataContext;

    /// <summary>The root, for values without a dot in their path.</summary>
    IDataContext getRootContext();

    /// <summary>Calls the listener at each store to exactly this path, until the result is disposed.</summary>
    IDisposable registerListener(string path, Action<object?> listener);

    /// <summary>The value at the path. A missing number or flag, and a value of another type, are errors.</summary>
    T? getValue<T>(string path);

    /// <summary>The value at the path, and whether the context that would hold it exists.</summary>
    bool tryToGetValue<T>(string path, out T? value);

    /// <summary>Runs the command stored at the path, if there is one.</summary>
    void runCommand(string path);

    /// <summary>Runs the command stored at the path with an argument, if there is one.</summary>
    void runCommand(string path, object? argument);

    /// <summary>Puts a context below the root, in place of the one that had the name before.</summary>
    void registerContext(string name, IDataContext context);

    /// <summary>
    /// Calls the listener when a context appears at the path or a list there changes.
    /// The same operation of the same object is held once.
    /// </summary>
    void registerContextListener(string path, Action listener);

    /// <summary>Takes the listener off all paths.</summary>
    void unregisterContextListener(Action listener);

    /// <summary>Takes the context of that name away from the root.</summary>
    void unregisterContext(string name);
}
