namespace Velmora.Game.Core.Ui;

/// <summary>Takes some of the colour out of certain pictures.</summary>
public sealed class RawImageDesaturator : Component
{
    [Field] private List<RawImage> _images = [];
    [Field] private float _saturation;

    protected override void onEnabled()
    {
        foreach (var image in _images)
            image.material?.setFloat("_Saturation", _saturation);
    }
}
