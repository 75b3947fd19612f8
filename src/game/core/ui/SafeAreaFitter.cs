/*
 * Moves or shrinks an element by the covered margins of the screen. The offsets it had at creation
 * are stored, and every fit starts from them and not from the current ones, so repeated runs on
 * enabling, on a resize or through refresh do not add up. The instance fit measures the margins
 * and hands each chosen axis to the static fit, which decides by the anchors.
 */
using System.Numerics;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Core.Ui;

/// <summary>Keeps an element that hangs at an edge, or reaches from edge to edge, within the uncovered part of the screen.</summary>
public sealed class SafeAreaFitter : Component
{
    [Field] private bool _horizontal = true;
    [Field] private bool _vertical = true;

    /// <summary>More pixels to keep free on both sides.</summary>
    [Field] private Vector2 _gaps;

    [Field] private Vector2 _canvasResolution = new(INITIAL_SCREEN_WIDTH, INITIAL_SCREEN_HEIGHT);

    private Canvas? _canvas;
    private Vector2 _initialOffsetMin;
    private Vector2 _initialOffsetMax;

    public void refresh()
    {
        // Looked up again in case the element now hangs under another canvas; the stored offsets
        // stay those from creation.
        _canvas = sceneObject.getInParent<Canvas>();
        fit();
    }

    protected override void onCreated()
    {
        (_initialOffsetMin, _initialOffsetMax) = (transform.offsetMin, transform.offsetMax);
        _canvas = sceneObject.getInParent<Canvas>();
        if (transform.isRect && _canvas != null)
            return;
        Log.error(transform.isRect
            ? "SafeAreaFitter requires a Canvas component in parent hierarchy."
            : "SafeAreaFitter requires a RectTransform component.");
        enabled = false;
    }

    protected override void onEnabled()
    {
        Screen.onResized += fit;
        fit();
    }

    protected override void onDisabled() => Screen.onResized -= fit;

    private void fit()
    {
        // The height is a divisor below, so a canvas without one is left for a later call.
        if (_canvas == null || _canvas.pixelRect.height <= 0)
            return;
        var scale = _canvasResolution.Y / _canvas.pixelRect.height * _canvas.scaleFactor;
        var (safe, screen) = (Screen.safeArea, Screen.size);
        var low = scale * (safe.min + _gaps);
        // Measured inwards from the far edge, so it is positive like low: a screen 2400 wide with
        // a safe maximum of 2300 and a gap of 10 gives 110 before scaling.
        var high = scale * (screen - safe.max + _gaps);
        var (min, max) = (_initialOffsetMin, _initialOffsetMax);
        if (_horizontal)
            (min.X, max.X) = fit(transform.anchorMin.X, transform.anchorMax.X, min.X, max.X, low.X, high.X);
        if (_vertical)
            (min.Y, max.Y) = fit(transform.anchorMin.Y, transform.anchorMax.Y, min.Y, max.Y, low.Y, high.Y);
        (transform.offsetMin, transform.offsetMax) = (min, max);
    }

    /// <summary>Where an element lies along one axis, from its anchors, its own offsets and what is covered at both ends.</summary>
    public static (float min, float max) fit(float anchorMin, float anchorMax, float min, float max, float low, float high)
    {
        // Equal anchors mean the element hangs at one point, so both offsets shift alike and its
        // size stays.
        if (isNear(anchorMin, anchorMax))
        {
            // At anchor 1 with offsets -120 and -20, a high of 44 gives -164 and -64. Anchored
            // between the edges, it stays where it is.
            var shift = isNear(anchorMin, 1) ? -high : isNear(anchorMin, 0) ? low : 0;
            return (min + shift, max + shift);
        }
        // A stretched element gives way only at ends anchored to an edge: offsets 0 and 0 with low
        // 44 and high 20 become 44 and -20.
        return (isNear(anchorMin, 0) ? min + low : min, isNear(anchorMax, 1) ? max - high : max);
    }

    /// <summary>
    /// The tolerance is relative, a millionth of the larger value. The tiny floor is there for two
    /// zeros, whose difference of 0 would not be less than a tolerance of 0.
    /// </summary>
    private static bool isNear(float a, float b) =>
        MathF.Abs(a - b) < Math.Max(1e-6f * Math.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
