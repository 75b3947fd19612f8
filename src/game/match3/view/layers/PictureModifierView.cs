using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>An element with one picture for each state.</summary>
public sealed class PictureModifierView : ModifierView
{
    [Field] private SpriteRenderer _renderer = null!;

    /// <summary>The path of the picture, in which {hp} and {color} stand for those of the element.</summary>
    [Field] private string _picture = "";

    /// <summary>What {hp} can be; others count as the nearest.</summary>
    [Field] private int _lowestHp = 1;
    [Field] private int _highestHp = 5;

    /// <summary>Added to the hit points, where pictures count in another way.</summary>
    [Field] private int _hpOffset;

    /// <summary>The path of the picture for such an element.</summary>
    public string getPicture(int hp, GemColors color) => _picture
        .Replace("{hp}", (Math.Clamp(hp, _lowestHp, _highestHp) + _hpOffset).ToString())
        .Replace("{color}", (color == GemColors.NONE ? GemColors.MULTICOLOR : color).ToString());

    protected override void show(Modifier modifier) => _renderer.sprite = Sprites.load(getPicture(modifier.hp, modifier.color));
}
