using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Ui;
using Velmora.Game.Settings;

namespace Velmora.Tools.Sheets;

/// <summary>Tries every control that can be seen: a press at its middle has to reach it.</summary>
public sealed class Hand(GameDriver game)
{
    /// <summary>What covers so much of the screen is meant to keep presses from all that lies behind it.</summary>
    private const float CURTAIN = 0.8f;

    private readonly List<Drawable> _hit = [];

    private static Rect screen => new(0, 0, Screen.width, Screen.height);

    private static float largest => CURTAIN * screen.width * screen.height;

    /// <summary>What is in the way of whom.</summary>
    public IEnumerable<string> findFaults() => game.world.findAll<Control>()
        .Where(control => control.isUsable && !Pointer.isShutOff(control.sceneObject) && area(control.transform) < largest
            && isSeen(control.transform))
        .Select(findFault).OfType<string>();

    private string? findFault(Control control)
    {
        var (middle, path) = (game.placeOf(control.sceneObject), control.sceneObject.path);
        var isOutside = !screen.contains(middle);
        Pointer.findAll(Vector2.Clamp(middle, Vector2.One, screen.max - Vector2.One), _hit);
        if (isOutside)
            return _hit.Exists(isCurtain) || isPutAway(control.transform) ? null : $"{path} lies beyond the edge of the screen";
        var own = _hit.FindIndex(one => one.sceneObject == control.sceneObject || one.transform.isBelow(control.transform));
        var above = own < 0 ? _hit : _hit[..own];
        if (own == 0 || above.Exists(static one => isCurtain(one) || isOpenedOver(one)))
            return null;
        return above.Count == 0 ? $"{path} takes no press" : $"{path} is covered by {above[0].sceneObject.path}";
    }

    /// <summary>Whether its middle shows: neither faded out nor cut off by a window through which it is seen.</summary>
    private bool isSeen(Transform control)
    {
        var (middle, alpha) = (game.placeOf(control.sceneObject), 1f);
        for (var at = control; at != null; at = at.parent)
        {
            alpha *= at.sceneObject.get<CanvasGroup>() is { enabled: true } group ? group.alpha : 1;
            if (alpha < 0.1f || at.localScale is { X: 0 } or { Y: 0 }
                || at.sceneObject.get<RectMask>() is { enabled: true } && !at.getScreenRect().contains(middle))
                return false;
        }
        return control.sceneObject.getAllInChildren<Drawable>().Exists(static one => one.isActiveAndEnabled && one.color.a > 0.1f);
    }

    private static bool isCurtain(Drawable one) => one is Graphic && area(one.transform) > largest;

    /// <summary>Whether it belongs to a list that the player opens over other things and closes again, or to the testers' tools.</summary>
    private static bool isOpenedOver(Drawable one) =>
        one.sceneObject.getInParent<SettingsPanel>() != null || one.sceneObject.getInParent<EnviromentSwitcher>() != null;

    /// <summary>Whether it has been moved out of a place that is on the screen, until it is needed.</summary>
    private static bool isPutAway(Transform control) => control.parent is { isRect: true } place && screen.contains(place.getScreenRect().center);

    private static float area(Transform one)
    {
        var place = one.getScreenRect().intersect(screen);
        return Math.Max(0, place.width) * Math.Max(0, place.height);
    }
}
