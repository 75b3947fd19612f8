namespace Velmora.Game.Core.Ui;

/// <summary>Greys out all pictures of an element, and gives them their colours back.</summary>
public sealed class UIDesaturator : Component
{
    private readonly Material _desaturateMaterial = new("UI/Desaturate");
    private readonly Dictionary<Graphic, Material?> _originalMaterials = [];

    /// <summary>What is left of the colours, 0 to 1.</summary>
    [Field] private float _saturationValue;

    public void desaturate() => desaturate(_saturationValue);

    public void desaturate(float value)
    {
        _desaturateMaterial.setFloat("_Saturation", value);
        foreach (var graphic in sceneObject.getAllInChildren<Graphic>(includeInactive: true))
        {
            if (graphic is not (Image or RawImage))
                continue;
            _originalMaterials.TryAdd(graphic, graphic.material);
            graphic.material = _desaturateMaterial;
        }
    }

    public void saturate()
    {
        foreach (var (graphic, material) in _originalMaterials)
            if (exists(graphic))
                graphic.material = material;
        _originalMaterials.Clear();
    }
}
