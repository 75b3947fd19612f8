using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.Elements.Baskets;

/// <summary>A basket of candles, each of which counts.</summary>
public static class BasketElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('U', "", "basket of candles, of 2 x 2 cells"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 10,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(CANDLES_IN_BASKET, CANDLES_IN_BASKET),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.BASKET, "mod_91"),
        counted = CountedHits.Each,
        serves = static goal => goal.isCandle(),
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = new ElementSounds(select: SoundKeys.BASKET_SELECT, hit: SoundKeys.BASKET_ACTION, destroy: SoundKeys.BASKET_DESTROY),
        picture = ElementPicture.Standing,
        span = (2, 2),
    };
}
