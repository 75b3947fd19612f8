using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A large element with one picture for each number of hits that it has taken.</summary>
public sealed class PictureCompositeView : CompositeItemView
{
    [Field] private SpriteRenderer _renderer = null!;

    /// <summary>The path, in which {stage} counts up from 1 with each hit, and {size} is its width and height.</summary>
    [Field] private string _picture = "";
    [Field] private int _stages = 1;

    private int _fullHp;
    private string _size = "";

    protected override void show(CellModifier? modifier, int hp)
    {
        if (modifier != null)
            (_fullHp, _size) = (hp, $"{modifier.size.x}{modifier.size.y}");
        var stage = Math.Clamp(_stages - hp + 1, 1, _stages);
        if (_fullHp < _stages)
            stage = Math.Clamp(_fullHp - hp + 1, 1, _stages);
        _renderer.sprite = Sprites.load(_picture.Replace("{stage}", stage.ToString()).Replace("{size}", _size));
    }
}
