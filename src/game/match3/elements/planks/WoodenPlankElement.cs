using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Planks;

/// <summary>Planks over several cells, which break as one.</summary>
public static class WoodenPlankElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('&', "1(3)", "plank of a group, here of three hit points"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 29,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 5),
        ownDamage = static (cell, damage) => new WoodenPlankDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.WOODEN_PLANK, "wooden_plank"),
        counted = CountedHits.Each,
        serves = null,
        hammer = HammerDamageType.WOODEN_PLANK,
        carpet = CarpetRoom.Stops,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: SoundKeys.WOODEN_PLANK_SELECT, hit: null, destroy: null),
        picture = ElementPicture.Standing,
        findFault = static (_, _, plank) => plank.group == null ? "has no group" : null,
    };
}
