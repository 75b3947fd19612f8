using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Elements.Marks;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>A house from which birds fly to the field when it breaks.</summary>
public static class BirdHouseElements
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('H', "3", "bird house of 2 x 2 cells"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 11,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 5),
        ownDamage = static (cell, damage) => new BirdHouseDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = static (cell, _) =>
            cell.levelModel.commandRunner?.runCommand(CommandKinds.BIRD_HOUSE_DESTROY, new BirdHouseDestroyCommandData(cell)),
        goal = null,
        counted = CountedHits.None,
        serves = static goal => goal.getIngredientType() == BirdSpawner.birdIngredientType,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = new ElementSounds(select: null, hit: SoundKeys.BIRD_HOUSE_ACTION, destroy: null),
        picture = ElementPicture.Standing,
        span = (2, 2),
    };

    /// <summary>Marks where birds land first.</summary>
    public static readonly ElementDescription landing = MarkElements.nothing with
    {
        letter = new ElementLetter(';', "", "birds land here first"),
        cover = StatueCover.Forever,
    };
}
