using System.Numerics;

namespace Velmora.Engine;

/// <summary>Answers what lies under a point of the screen (pixels from the lower left), the topmost thing in drawing order first.</summary>
public static class Pointer
{
    private static readonly Shared<List<Drawable>> _found = new(static () => []);

    /// <summary>Finds all that takes touches there, interface and colliders alike.</summary>
    public static void findAll(Vector2 screenPoint, List<Drawable> found)
    {
        DrawOrder.current.findTouched(screenPoint, found);
        for (var i = found.Count - 1; i >= 0; i--)
            if (!CanvasGroup.allowsTouches(found[i].transform))
                found.RemoveAt(i);
    }

    /// <summary>The topmost thing there, or null.</summary>
    public static SceneObject? topmost(Vector2 screenPoint)
    {
        var found = _found.value;
        findAll(screenPoint, found);
        return found.Count > 0 ? found[0].sceneObject : null;
    }

    /// <summary>Whether an <see cref="IPressGate"/> on the object or above it keeps presses from it now.</summary>
    public static bool isShutOff(SceneObject? target)
    {
        for (var at = PointerCalls.find<IPressGate>(target); at != null; at =
            PointerCalls.find<IPressGate>(at.transform.parent?.sceneObject))
            if (at.get<IPressGate>() is { letsPressesIn: false })
                return true;
        return false;
    }

    /// <summary>Whether any interface element that takes touches lies there.</summary>
    public static bool isOverInterface(Vector2 screenPoint)
    {
        var found = _found.value;
        findAll(screenPoint, found);
        return found.Exists(static x => x is Graphic);
    }
}
