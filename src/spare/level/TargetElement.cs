using System.Numerics;

namespace Velmora.Spare.Level;

/// <summary>A goal's picture and count, to be set anywhere along a line. No template has it today.</summary>
public sealed class TargetElement : Component
{
    [Field] private Image _image = null!;
    [Field] private Label _count = null!;

    public void setup(Sprite spr, string count) => (_image.sprite, _count.text) = (spr, count);

    /// <summary>Moves it sideways only.</summary>
    public void setAnchorPosition(Vector2 pos, float pivotX)
    {
        transform.anchorMin = transform.anchorMin with { X = pos.X };
        transform.anchorMax = transform.anchorMax with { X = pos.X };
        transform.pivot = transform.pivot with { X = pivotX };
    }
}
