using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A large element with one picture for each number of hit points.</summary>
public class PictureCompositeView : CompositeItemView
{
    [Field] private SpriteRenderer _renderer = null!;

    /// <summary>The path, in which {hp} and {size} stand for those of the element.</summary>
    [Field] private string _picture = "";
    [Field] private int _highestHp = 1;

    private string _size = "";

    protected override void show(CellModifier? modifier, int hp)
    {
        if (modifier != null)
            _size = $"{modifier.size.x}{modifier.size.y}";
        _renderer.sprite = Sprites.load(_picture.Replace("{hp}", Math.Clamp(hp, 1, _highestHp).ToString()).Replace("{size}", _size));
    }
}
