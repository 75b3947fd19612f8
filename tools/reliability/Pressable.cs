using System.Numerics;
using Velmora.Engine;

namespace Velmora.Tools.Reliability;

/// <summary>Something on the screen that a click reaches, and where.</summary>
public readonly record struct Pressable(SceneObject target, Vector2 place)
{
    /// <summary>Also what is still coming in or going out: a hasty player doesn't wait for that.</summary>
    public static List<Pressable> findAll(GameDriver game)
    {
        var found = new List<Pressable>();
        foreach (var clickable in game.world.findAll<IPointerClick>())
            if (clickable is Component { sceneObject: var target } and not Control { isUsable: false }
                && findPlace(game, target) is { } place)
                found.Add(new Pressable(target, place));
        return found;
    }

    // The middle of a backdrop lies under its panel.
    private static Vector2? findPlace(GameDriver game, SceneObject target)
    {
        foreach (var place in (Vector2[])[game.placeOf(target), new(4, Screen.height / 2f)])
            if (place is { X: >= 0, Y: >= 0 } && place.X < Screen.width && place.Y < Screen.height
                && Pointer.topmost(place) is { } hit && (hit == target || hit.transform.isBelow(target.transform)))
                return place;
        return null;
    }
}
