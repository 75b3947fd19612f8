namespace Velmora.Game.Match3.Engine;

/// <summary>
/// The commands of a level, one of each kind. The game runs them by <see cref="CommandKinds"/>, so that data of a wrong type
/// doesn't compile and a command that the level lacks is an error; by <see cref="CommandTypes"/> both are left to the caller.
/// </summary>
public sealed class CommandRunner(ILevelController controller) : IDisposable
{
    private readonly Dictionary<CommandTypes, ICommand> _commandPool = [];

    /// <summary>Raised at the end of runs that were started without data.</summary>
    public event Action<CommandTypes, object?>? onCommandComplete;

    public void addCommand<TData, TResult>(CommandKind<TData, TResult> kind, FieldCommand<TData, TResult> command) =>
        add(kind.type, command);

    public T createAndInitCommand<T>(CommandTypes typeToSave) where T : ICommand, new()
    {
        var command = new T();
        add(typeToSave, command);
        return command;
    }

    /// <summary>The command of a class; an error that names it when there is none.</summary>
    public T getCommand<T>() where T : class, ICommand
    {
        foreach (var command in _commandPool.Values)
            if (command.GetType() == typeof(T))
                return (T)command;
        throw new InvalidOperationException($"The level has no {typeof(T).Name}. Its {nameof(ILevelCommands)} adds the commands.");
    }

    /// <summary>The command of a kind, or null when it is of another class; an error when there is none.</summary>
    public T? getCommand<T>(CommandTypes commandType) where T : class, ICommand => _commandPool[commandType] as T;

    public bool hasCommand(CommandTypes commandType) => _commandPool.ContainsKey(commandType);

    public void runCommand<TData, TResult>(CommandKind<TData, TResult> kind, TData data, Action<TResult>? onComplete = null)
    {
        if (find(kind) is { } command)
            command.run(data, result =>
            {
                command.clear();
                onComplete?.Invoke(result);
            });
    }

    public void runCommand<TResult>(CommandKind<Nothing, TResult> kind, Action<TResult> onComplete) => runCommand(kind, default, result =>
    {
        onComplete(result);
        tellEnd(kind, result);
    });

    public void runCommand<TResult>(CommandKind<Nothing, TResult> kind)
    {
        if (find(kind) is { } command)
            command.run(default, command.plainEnd ??= makePlainEnd(kind, command));
    }

    /// <summary>Runs a command with data of any type. Without one of that kind the callback is never called.</summary>
    public void runCommand(CommandTypes commandType, object? data, Action<object?>? onComplete)
    {
        if (!_commandPool.TryGetValue(commandType, out var command))
        {
            logMissing(commandType);
            return;
        }
        command.execute(data, result =>
        {
            command.clear();
            onComplete?.Invoke(result);
        });
    }

    public void runCommand(CommandTypes commandType, Action<object?>? onComplete) => runCommand(commandType, null, result =>
    {
        onComplete?.Invoke(result);
        onCommandComplete?.Invoke(commandType, result);
    });

    public void runCommand(CommandTypes commandType) => runCommand(commandType, null);

    /// <summary>Clears and destroys every command.</summary>
    public void destroyCommandPool()
    {
        foreach (var command in _commandPool.Values)
        {
            command.clear();
            command.destroy();
        }
        _commandPool.Clear();
    }

    public void Dispose() => destroyCommandPool();

    private static void logMissing(CommandTypes commandType) =>
        Log.info("[CommandRunner] : " + commandType + " runCommand - command not founded in base pool");

    private void add(CommandTypes type, ICommand command)
    {
        command.initialize(controller);
        _commandPool.Add(type, command);
    }

    /// <summary>Null once the level has been taken down, when nothing is left to act on.</summary>
    private FieldCommand<TData, TResult>? find<TData, TResult>(CommandKind<TData, TResult> kind)
    {
        if (_commandPool.TryGetValue(kind.type, out var command))
            return command as FieldCommand<TData, TResult>
                ?? throw new InvalidOperationException(
                    $"The level's command for {kind.type} is a {command.GetType().Name}, which takes or answers something else.");
        if (_commandPool.Count > 0)
            throw new InvalidOperationException($"The level has no command for {kind.type}. Its {nameof(ILevelCommands)} adds them.");
        logMissing(kind.type);
        return null;
    }

    private FieldCommand<Nothing, TResult>.Success makePlainEnd<TResult>(
        CommandKind<Nothing, TResult> kind, FieldCommand<Nothing, TResult> command) => result =>
    {
        command.clear();
        tellEnd(kind, result);
    };

    private void tellEnd<TResult>(CommandKind<Nothing, TResult> kind, TResult result) =>
        onCommandComplete?.Invoke(kind.type, result is Nothing ? null : result);
}
