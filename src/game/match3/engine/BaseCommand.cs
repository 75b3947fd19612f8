namespace Velmora.Game.Match3.Engine;

/// <summary>What all field commands share. A command that is run again before it has ended simply runs twice.</summary>
public abstract class BaseCommand : ICommand
{
    /// <summary>Takes the result of a run.</summary>
    public delegate void Success(object? result);

    protected string name = "Base";
    protected ILevelController controller = null!;
    protected bool isDebuggableCommand;
    protected bool isDestroyableCommand;

    /// <summary>Overriders set their name, call this, and then take what they need.</summary>
    public virtual void initialize(ILevelController controller)
    {
        this.controller = controller;
        if (isDebuggableCommand)
            log(" Initialized ");
    }

    public void execute(object? data, Action<object?>? actionCallback)
    {
        logStart();
        executeExt(data, result => actionCallback?.Invoke(result));
    }

    /// <summary>The work of the command. It must call <paramref name="success"/> exactly once, now or later.</summary>
    protected abstract void executeExt(object? data, Success success);

    public virtual void clear()
    {
    }

    public virtual void destroy()
    {
    }

    public void log(string logString) => Log.info("[" + name + " Command] " + logString);

    public void Debuggable() => isDebuggableCommand = true;

    public void Destroyable() => isDestroyableCommand = true;

    public bool isDestroyable() => isDestroyableCommand;

    public string getName() => name;

    /// <summary>Makes a part of the command's logic for this level.</summary>
    protected T createAndInitComponent<T>() where T : IComponent, new()
    {
        var component = new T();
        component.initialize(controller);
        return component;
    }

    protected void logStart()
    {
        if (isDebuggableCommand)
            log(" Execution Start ");
    }
}
