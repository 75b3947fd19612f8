/*
 * Takes components through creation, enabling, first frame and disabling, with flags on the
 * component that stop a step from repeating. A waking object calls create before setRunning, which
 * enters the component only in the per-frame lists whose callback its type overrides. Callbacks go
 * through guard, which logs an exception and lets the caller carry on.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Runs the callbacks of components in their order, each guarded so that one failure never stops the game.</summary>
internal static class Lifecycle
{
    internal const int fixedSteps = 0, frames = 1, afterFrames = 2;

    [Flags]
    private enum Callbacks : byte { None = 0, FixedStep = 1, Frame = 2, AfterFrame = 4, FirstFrame = 8 }

    /// <summary>
    /// Reflection is needed once per type; later components of that type reuse the answer.
    /// </summary>
    [Memo] private static readonly ConcurrentDictionary<Type, Callbacks> _callbacks = new();

    internal static void create(Component component)
    {
        if (component._isCreated || component.isDestroyed)
            return;
        // Set before the callback, so onCreated can't be entered again from within itself, and one
        // that throws isn't retried.
        component._isCreated = true;
        guard(component, static c => c.onCreated());
    }

    internal static void setRunning(Component component, bool running)
    {
        if (component._isRunning == running || component.isDestroyed)
            return;
        component._isRunning = running;
        var world = World.current;
        var callbacks = callbacksOf(component.GetType());
        if (running)
        {
            guard(component, static c => c.onEnabled());
            // onEnabled may have switched the component off again; going on would list one that no
            // longer runs.
            if (!component._isRunning)
                return;
            if ((callbacks & Callbacks.FirstFrame) != 0 && !component._hadFirstFrame)
                world.firstFrames.Add(component);
            if ((callbacks & Callbacks.FixedStep) != 0)
                world.callbackLists[fixedSteps].add(component);
            if ((callbacks & Callbacks.Frame) != 0)
                world.callbackLists[frames].add(component);
            if ((callbacks & Callbacks.AfterFrame) != 0)
                world.callbackLists[afterFrames].add(component);
        }
        else
        {
            // Lists that never held it ignore the call. Leaving them first means that no frame
            // callback follows onDisabled.
            foreach (var list in world.callbackLists)
                list.remove(component);
            guard(component, static c => c.onDisabled());
        }
    }

    internal static void firstFrame(Component component)
    {
        // Checked again here because the component may have stopped while it waited for its turn.
        if (component._hadFirstFrame || !component._isRunning)
            return;
        component._hadFirstFrame = true;
        guard(component, static c => c.onFirstFrame());
    }

    internal static void guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception e)
        {
            Log.exception(e, component.GetType().Name + " on " + component.sceneObject.path);
        }
    }

    private static Callbacks callbacksOf(Type type) => _callbacks.GetOrAdd(type, static t =>
        (overrides(t, nameof(Component.onFixedStep)) ? Callbacks.FixedStep : 0)
        | (overrides(t, nameof(Component.onFrame)) ? Callbacks.Frame : 0)
        | (overrides(t, nameof(Component.onAfterFrame)) ? Callbacks.AfterFrame : 0)
        | (overrides(t, nameof(Component.onFirstFrame)) ? Callbacks.FirstFrame : 0));

    /// <summary>
    /// An override in a class between Component and this type counts as well, as the lookup finds
    /// the most derived version. A type overriding only onFrame and onFirstFrame gets 2 | 8 = 10.
    /// </summary>
    private static bool overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)?.DeclaringType
        != typeof(Component);
}
