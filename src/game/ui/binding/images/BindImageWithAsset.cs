using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows the picture of a list that a number chooses.</summary>
public sealed class BindImageWithAsset : BindValue<int>
{
    [Field] private SpritesProviderSO? sprites;

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (sprites == null || value < 0 || value >= sprites.sprites.Count)
            Log.error($"{nameof(BindImageWithAsset)} value {value}");
        else if (get<Image>() is { } image)
            image.sprite = sprites.sprites[value];
    }
}
