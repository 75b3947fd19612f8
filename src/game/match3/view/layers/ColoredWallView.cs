/*
 * Adds a plate to the wall's picture, with the colour and number of its goal. Both are set when a
 * modifier is passed in; a redraw after a hit passes null and leaves the plate as it was.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>A trellis with a plate that says which gems open it, and how many.</summary>
public sealed class ColoredWallView : PictureCompositeView
{
    [Field] private SpriteRenderer _plate = null!;
    [Field] private Label _count = null!;

    protected override void show(CellModifier? modifier, int hp)
    {
        base.show(modifier, hp);
        if (modifier == null)
            return;
        _plate.sceneObject.setActive(modifier.coloredWallTarget != null);
        if (modifier.coloredWallTarget is not { } goal)
            return;
        var color = new Target { type = (Target.Types)goal.type, collectGoal = (Target.CollectTypes)goal.subtype }.getGemColor();
        // A goal without a single colour yields NONE and gets the plate whose name ends in
        // MULTICOLOR.
        _plate.sprite = Sprites.load($"Textures/GameField/Cells/Modifiers/colored_wall_plate_{(color == GemColors.NONE ? GemColors.MULTICOLOR : color)}");
        _count.text = goal.limit.ToString();
    }
}
