namespace Velmora.Game.Match3.Engine;

/// <summary>One operation on the field of a running level. It is made once for each level and run many times.</summary>
public interface ICommand
{
    void initialize(ILevelController controller);

    /// <summary>Lets go of what the command holds for the level.</summary>
    void destroy();

    /// <summary>Runs the command; the callback gets its result, now or later.</summary>
    void execute(object? data, Action<object?>? actionCallback);

    /// <summary>Forgets what belongs to one run.</summary>
    void clear();

    void log(string logString);

    void Debuggable();

    void Destroyable();
}
