namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows the one of several pictures that a number chooses.</summary>
public sealed class BindSprite2 : BindValue<int>
{
    [Field] private List<Sprite> _sprites = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (get<Image>() is { } image)
            choose(image, value);
    }

    private void choose(Image image, int index)
    {
        if (index < 0)
            Log.error($"[{nameof(BindSprite2)}] sprite index is out of range : {index} {name}");
        else if (index < _sprites.Count)
            image.sprite = _sprites[index];
    }
}
