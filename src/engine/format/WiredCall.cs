using System.Reflection;

namespace Velmora.Engine;

/// <summary>A call of a public method with a set argument, as scene files and clips write it.</summary>
internal sealed class WiredCall
{
    private readonly object?[] _arguments;
    private readonly bool _takesValue;

    internal WiredCall(IPerishable target, MethodInfo method, object?[] arguments, bool takesValue)
    {
        this.target = target;
        this.method = method;
        _arguments = arguments;
        _takesValue = takesValue;
    }

    /// <summary>A component or an object.</summary>
    internal IPerishable target { get; }

    internal MethodInfo method { get; }

    internal WiredCall withTarget(IPerishable other) => new(other, method, _arguments, _takesValue);

    internal void run(object? value)
    {
        if (target.isDestroyed)
            return;
        try
        {
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, _takesValue ? [value] : _arguments, null);
        }
        catch (Exception e)
        {
            Log.exception(e, $"{target.GetType().Name}.{method.Name} on {(target as SceneObject ?? ((Component)target).sceneObject).path}");
        }
    }
}
