/*
 * Describes the flower box as data and ties it to its own damage rule. Blows reach
 * FlowerBoxDamageBehaviour through ownDamage, which gets the cell and the callback that changes
 * its hit points.
 */
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.FlowerBoxes;

/// <summary>A box whose flowers come off hit by hit; what is left of it goes when all of one row or column are bare.</summary>
public static class FlowerBoxElement
{
    /// <summary>
    /// Hit points start at 2 because the last one isn't taken by a blow of its own: it goes when
    /// every box on the field is down to 1, wherever the boxes stand. LastButOne counts hits to
    /// match. The sounds are silent here, and fadeTime comes from the pool's time for destroying
    /// flower boxes.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('%', "3", "flower box"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 20,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(2, 5),
        ownDamage = static (cell, damage) => new FlowerBoxDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.FLOWER_BOX, "flowerbox1"),
        counted = CountedHits.LastButOne,
        serves = null,
        hammer = HammerDamageType.FLOWER_BOX,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Second,
        worth = new ElementWorth(0.15f),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Standing,
        fadeTime = ModifiersPool<CellModifier>.FLOWER_BOX_DESTROY_TIME,
    };
}
