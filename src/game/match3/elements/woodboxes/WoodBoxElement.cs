using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.WoodBoxes;

/// <summary>A box that holds nothing, and breaks under any hit.</summary>
public static class WoodBoxElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('#', "2", "wood box, here of two hit points"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 18,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 5),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.WOOD_BOX, "mod_41"),
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Stops,
        gliders = GliderAim.Obstacle,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: SoundKeys.WOOD_BOX_SELECT, hit: null, destroy: SoundKeys.WOOD_BOX_DESTROY),
        picture = ElementPicture.Standing,
    };
}
