using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Statues;

/// <summary>What lies under other elements and comes out when all of them are gone.</summary>
public static class StatueElements
{
    private static readonly GridPosition[] _sizes = [(1, 2), (2, 1), (2, 2), (2, 3), (3, 2)];

    public static readonly ElementDescription hiddenStatue = new()
    {
        letter = new ElementLetter('S', "(2x3)", "statue, to the right and down, under floors or boxes: S(2x1)= ="),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.HIDDEN_STATUE,
        order = 3,
        room = PieceRoom.Free,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.None,
        hitPoints = new HitPoints(1, 1, areShown: false),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.HIDDEN_STATUE, "mod_51_21", fliesThere: true),
        counted = CountedHits.Each,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Statue,
        isStruckOnTop = false,
        fadeTime = 0,
        findFault = static (_, _, statue) => _sizes.Contains(statue.size.position)
            ? null
            : "has a size without a picture; there are 1x2, 2x1, 2x2, 2x3 and 3x2",
    };

    public static readonly ElementDescription specialItem = new()
    {
        letter = new ElementLetter('X', "", "special item of 3 x 3 cells, each under a tile: XT2 T2 T2, and two rows of T2 below"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.HIDDEN_STATUE,
        order = 4,
        room = PieceRoom.Closed | PieceRoom.Free,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.SPECIAL_ITEM, null, fliesThere: true),
        counted = CountedHits.Last,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Statue,
        span = (3, 3),
        fadeTime = 0,
        findFault = static (_, _, item) => item.size.position == (3, 3) ? null : "is not 3x3",
    };

    public static readonly ElementDescription specialItemTile = new()
    {
        letter = new ElementLetter('T', "2", "tile over a special item"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.BOTTOM,
        order = 30,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 3),
        ownDamage = null,
        lastHit = null,
        goal = null,
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Stops,
        gliders = GliderAim.Obstacle,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: null, hit: null, destroy: SoundKeys.TILE_DESTROY),
        picture = ElementPicture.Standing,
    };
}
