/*
 * Three static descriptions, read as data: each says where a floor lies, what opens it, how many
 * hits it can have and which goals it serves. The second and third are copies of the first with
 * some properties replaced, so a change to parquet reaches both unless they set that property
 * themselves. Static fields are set from top to bottom, so parquet must stay above its copies.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Floors;

/// <summary>Floors that a match or blast above them takes off.</summary>
public static class FloorElements
{
    /// <summary>
    /// Only blows inside its own cell count, not matches beside it. Worth is per hit point: a floor
    /// with 2 adds 2 × 0.05 = 0.1.
    /// </summary>
    public static readonly ElementDescription parquet = new()
    {
        letter = new ElementLetter('=', "2", "parquet"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.BOTTOM,
        order = 5,
        room = PieceRoom.Free,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside,
        hitPoints = new HitPoints(1, 2),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.PARQUET, "mod_21"),
        counted = CountedHits.Each,
        serves = static goal => goal.isCarpet(),
        hammer = HammerDamageType.LOWER_LAYER_MODIFIER,
        carpet = CarpetRoom.Floor,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.05f),
        sounds = new ElementSounds(select: null, hit: SoundKeys.SUGAR_DESTROY, destroy: SoundKeys.SUGAR_DESTROY),
        picture = ElementPicture.Floor,
    };

    /// <summary>
    /// Differs from parquet in its goal, its order and a spread sound; it keeps 1 to 2 hit points
    /// and still serves carpet goals.
    /// </summary>
    public static readonly ElementDescription grass = parquet with
    {
        letter = new ElementLetter('"', "2", "grass"),
        order = 6,
        goal = new ElementGoal(Target.RemoveTypes.GRASS, "mod_311"),
        sounds = new ElementSounds(select: null, hit: SoundKeys.SUGAR_DESTROY, destroy: SoundKeys.SUGAR_DESTROY,
            spread: SoundKeys.SUGAR_DESTROY),
    };

    /// <summary>
    /// Has no goal of its own, but serves goals for parquet or grass instead of carpet goals. Up to
    /// 3 hit points make it worth as much as 3 × 0.05 = 0.15.
    /// </summary>
    public static readonly ElementDescription tiles = parquet with
    {
        letter = new ElementLetter(':', "2", "tiles"),
        order = 7,
        hitPoints = new HitPoints(1, 3),
        goal = null,
        serves = static goal => goal.getCellModifierType() is CellModifierTypes.PARQUET or CellModifierTypes.GRASS,
        carpet = CarpetRoom.Open,
        sounds = new ElementSounds(select: null, hit: SoundKeys.TILE_DESTROY, destroy: SoundKeys.TILE_DESTROY),
    };
}
