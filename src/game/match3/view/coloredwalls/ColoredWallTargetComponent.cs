using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.View.ColoredWalls;

/// <summary>The plate of a trellis: it says which gems open it, and how many are still missing.</summary>
public sealed class ColoredWallTargetComponent : Component
{
    [Field] private SpriteRenderer _image = null!;
    [Field] private Label _text = null!;

    public void setTarget(Target target)
    {
        var color = target.getGemColor();
        _image.sprite = Sprites.load($"{ColoredWallView.PICTURES}plate_{(color == GemColors.NONE ? GemColors.MULTICOLOR : color)}");
        setTargetCounter(target.countOnStart);
    }

    public void setTargetCounter(int targetCounter) => _text.text = targetCounter.ToString();
}
