namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Takes the colours out of the image, and out of no other.</summary>
public sealed class BindDesaturateImage : BindValue<float>
{
    private Material? _material;

    /// <inheritdoc/>
    public override void init()
    {
        if (_material == null && get<Image>() is { } image)
            image.material = _material = image.material?.copy() ?? new Material("UI/Desaturate");
        _material?.setFloat("_Saturation", 1);
        base.init();
    }

    /// <inheritdoc/>
    protected override void show(float value) => _material?.setFloat("_Saturation", value);
}
