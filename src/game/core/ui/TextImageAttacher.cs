namespace Velmora.Game.Core.Ui;

/// <summary>Keeps a picture at the end of a text, however long that is.</summary>
public sealed class TextImageAttacher : Component
{
    [Field] private Transform? _image;
    [Field] private float _gap;
    [Field] private bool _left;

    protected override void onAfterFrame()
    {
        if (_image == null || get<Label>() is not { } label)
            return;
        var distance = label.renderedSize.X + _gap;
        _image.anchoredPosition = _image.anchoredPosition with { X = _left ? -distance : distance };
    }
}
