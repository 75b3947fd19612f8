/*
 * Calls a method by name on the components of a scene object once LayerPlayer reaches the event's
 * time. Both fire and isHeardBy look it up through find, which remembers the result for each
 * component type. An exception is logged, and the remaining components still get their call.
 */
using System.Reflection;

namespace Velmora.Engine;

/// <summary>A call of a method by its name, at a time of a clip, on every component of the animator's object that has it.</summary>
internal sealed class ClipEvent(AssetNode node, float at, string method, string? argument)
{
    private readonly Dictionary<Type, (MethodInfo method, object?[] arguments)?> _methods = [];

    internal AssetNode node { get; } = node;

    internal float at { get; } = at;

    internal string method { get; } = method;

    internal void fire(SceneObject target)
    {
        var isHeard = false;
        var components = target.components;
        // Checked before each call, since an earlier one may have destroyed the object.
        for (var i = 0; i < components.Count && !target.isDestroyed; i++)
        {
            var component = components[i];
            if (find(component.GetType()) is not { } call)
                continue;
            // Set before the call, so a method that throws still counts as found.
            isHeard = true;
            try
            {
                // Without this flag the catch would get a TargetInvocationException around the
                // real error.
                call.method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, call.arguments, null);
            }
            catch (Exception e)
            {
                Log.exception(e, $"{component.GetType().Name}.{method} on {target.path}, called by {node.file}:{node.line}");
            }
        }
        if (!isHeard)
            Log.error($"{node.file}:{node.line}: nothing on {target.path} has a public method {method}{(argument == null ? "" : $"({argument})")}");
    }

    internal bool isHeardBy(Type type) => find(type) != null;

    private (MethodInfo method, object?[] arguments)? find(Type type)
    {
        // A failed search is stored as null too, so it isn't repeated for that type.
        if (!_methods.TryGetValue(type, out var found))
            _methods[type] = found = Methods.tryFind(type, method, argument);
        return found;
    }
}
