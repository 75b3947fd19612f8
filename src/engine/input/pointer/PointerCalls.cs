namespace Velmora.Engine;

/// <summary>Passes pointer news to the components of an object, each guarded so that one failure stops nothing.</summary>
internal static class PointerCalls
{
    /// <summary>The nearest object, from this one upwards, with an active component that listens.</summary>
    internal static SceneObject? find<T>(SceneObject? start) where T : class
    {
        for (var at = start?.transform; at != null; at = at.parent)
        {
            var components = at.sceneObject.components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].isActiveAndEnabled)
                    return at.sceneObject;
        }
        return null;
    }

    internal static void tell<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (target is not { isDestroyed: false })
            return;
        var components = target.components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T listener || !components[i].isActiveAndEnabled)
                continue;
            try
            {
                call(listener, pointer);
            }
            catch (Exception e)
            {
                Log.exception(e, $"{listener.GetType().Name} on {target.path}");
            }
        }
    }
}
