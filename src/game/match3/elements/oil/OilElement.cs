using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Oil;

/// <summary>Oil runs into one more cell after each move that leaves it alone.</summary>
public static class OilElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('O', "", "oil; it spreads"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.BOTTOM,
        order = 9,
        room = PieceRoom.Held,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside,
        hitPoints = new HitPoints(1, 1),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.OIL, "mod_201"),
        counted = CountedHits.Each,
        serves = null,
        hammer = HammerDamageType.LOWER_LAYER_MODIFIER,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.05f),
        sounds = new ElementSounds(select: null, hit: null, destroy: SoundKeys.OIL_DESTROY, spread: SoundKeys.OIL_ACTION),
        picture = ElementPicture.Floor,
        eachHit = static cell => cell.raiseOilWasDamaged(),
    };
}
