/*
 * Describes the coloured box to the rules, the views and the level drawings. Blows inside its cell
 * and beside it reach ColoredBoxDamageBehaviour, which decides whether they cost a hit point.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.ColoredBoxes;

/// <summary>A box that only matches of its colour break.</summary>
public static class ColoredBoxElement
{
    /// <summary>
    /// Keep feelsColor in step with the colour test in ColoredBoxDamageBehaviour, since both answer
    /// which colours beside it matter. With CountedHits.Last, a box of five hit points still adds
    /// just one to its goal.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('$', "R2", "box of a colour", isColored: true),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 19,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 5),
        ownDamage = static (cell, damage) => new ColoredBoxDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.COLORED_WOOD_BOX, "colorBox"),
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Obstacle,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: null, hit: null, destroy: SoundKeys.WOOD_BOX_DESTROY),
        picture = ElementPicture.Standing,
        feelsColor = static (box, color) => box.color == color,
    };
}
