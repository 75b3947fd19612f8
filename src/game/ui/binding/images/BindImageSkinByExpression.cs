namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Gives an image another look while a condition over flags holds.</summary>
public sealed class BindImageSkinByExpression : BindExpression
{
    [Field] private Image? image;
    [Field] private Sprite? _defaultView;
    [Field] private Sprite? _skinnedView;

    /// <inheritdoc/>
    protected override void show(bool value)
    {
        if (image != null)
            image.sprite = value ? _skinnedView : _defaultView;
    }
}
