/*
 * Spreads the element across its parent at a fixed height when the screen's aspect ratio is above
 * 2.2, and otherwise leaves its layout alone.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets a background cover very long screens from side to side.</summary>
public sealed class ImageAspectRatioFitter : Component
{
    private const float kAspectRationForLongDevices = 2.2f;

    [Field] private int _backgroundHeight = 3000;

    public void refreshAspectRatio()
    {
        if (ScreenUtils.getAspectRatioValue() <= kAspectRationForLongDevices)
            return;
        (transform.anchorMin, transform.anchorMax) = (new(0, 0.5f), new(1, 0.5f));
        // The X anchors span the parent, so 0 means its full width; the Y anchors coincide, so the
        // height counts as it is.
        transform.sizeDelta = new Vector2(0, _backgroundHeight);
    }

    protected override void onCreated() => refreshAspectRatio();
}
