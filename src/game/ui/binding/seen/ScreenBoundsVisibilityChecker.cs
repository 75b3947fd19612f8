namespace Velmora.Game.Ui.Binding.Seen;

/// <summary>Tells when enough of an element is on the screen, and when it no longer is.</summary>
public sealed class ScreenBoundsVisibilityChecker : Component
{
    [Field] private Transform? _rect;

    /// <summary>The share of the element that must be on the screen.</summary>
    [Field] public float visibilityThreshold = 1;

    /// <summary>Whether it was on the screen in the last frame.</summary>
    public bool isVisible { get; private set; }

    /// <summary>Told in the first frame, and whenever it changes.</summary>
    public event Action<bool> onChangedVisibility = static _ => { };

    /// <summary>Whether it is on the screen now.</summary>
    public bool IsWithinScreenBounds()
    {
        var element = _rect ?? transform;
        if (sceneObject.getInParent<Canvas>()?.camera is not { } camera)
        {
            Log.warning($"{sceneObject.path} can't be seen: no camera shows its canvas");
            return false;
        }
        var place = camera.toScreen(element);
        if (place.x >= Screen.width || place.y >= Screen.height || place.max.X <= 0 || place.max.Y <= 0)
            return false;
        var seen = place.intersect(new Rect(0, 0, Screen.width, Screen.height));
        var area = place.width * place.height;
        return (area > 0 ? seen.width * seen.height / area : 0) >= visibilityThreshold;
    }

    /// <inheritdoc/>
    protected override void onFirstFrame()
    {
        isVisible = IsWithinScreenBounds();
        onChangedVisibility(isVisible);
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (IsWithinScreenBounds() == isVisible)
            return;
        isVisible = !isVisible;
        onChangedVisibility(isVisible);
    }
}
