using Velmora.Engine;

namespace Velmora.Game.Match3.Engine;

/// <summary>The commands of a level, one of each kind.</summary>
public sealed class CommandRunner(ILevelController controller) : IDisposable
{
    private readonly Dictionary<CommandTypes, ICommand> _commandPool = [];

    /// <summary>How each command ends a run that nobody waits for. Made once, since every step has such runs.</summary>
    private readonly Dictionary<CommandTypes, Action<object?>> _plainEnds = [];

    /// <summary>Raised at the end of runs that were started without data.</summary>
    public event Action<CommandTypes, object?>? onCommandComplete;

    public T createAndInitCommand<T>(CommandTypes typeToSave) where T : ICommand, new()
    {
        var command = new T();
        command.initialize(controller);
        _commandPool.Add(typeToSave, command);
        _plainEnds.Add(typeToSave, result =>
        {
            command.clear();
            onCommandComplete?.Invoke(typeToSave, result);
        });
        return command;
    }

    /// <summary>The command of a kind, or null when it is of another class; an error when there is none.</summary>
    public T? getCommand<T>(CommandTypes commandType) where T : class, ICommand => _commandPool[commandType] as T;

    public bool hasCommand(CommandTypes commandType) => _commandPool.ContainsKey(commandType);

    /// <summary>Runs a command. Without one of that kind the callback is never called.</summary>
    public void runCommand(CommandTypes commandType, object? data, Action<object?>? onComplete)
    {
        if (findCommand(commandType) is not { } command)
            return;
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

    public void runCommand(CommandTypes commandType) => findCommand(commandType)?.execute(null, _plainEnds[commandType]);

    /// <summary>Clears and destroys every command.</summary>
    public void destroyCommandPool()
    {
        foreach (var command in _commandPool.Values)
        {
            command.clear();
            command.destroy();
        }
        _commandPool.Clear();
        _plainEnds.Clear();
    }

    public void Dispose() => destroyCommandPool();

    private ICommand? findCommand(CommandTypes commandType)
    {
        if (!_commandPool.TryGetValue(commandType, out var command))
            Log.info("[CommandRunner] : " + commandType + " runCommand - command not founded in base pool");
        return command;
    }
}
