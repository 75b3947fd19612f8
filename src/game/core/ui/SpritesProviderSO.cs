namespace Velmora.Game.Core.Ui;

/// <summary>A numbered list of pictures.</summary>
public sealed class SpritesProviderSO : DataAsset
{
    [Field] private List<Sprite> _sprites = [];

    /// <summary>The pictures by their place in the list.</summary>
    public IReadOnlyDictionary<int, Sprite> sprites { get; private set; } = new Dictionary<int, Sprite>();

    protected override void onLoaded() => sprites = _sprites.Index().ToDictionary(static x => x.Index, static x => x.Item);
}
