using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pencils;

/// <summary>A cup of pencils, which never runs out.</summary>
public static class PencilElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('!', "", "cup of pencils"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 21,
        room = PieceRoom.Closed | PieceRoom.EmptyAtFirst,
        cover = StatueCover.Forever,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = null,
        ownDamage = static (cell, damage) => new PencilDamageBehaviour(cell, damage),
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = static goal => goal.isPencil(),
        hammer = HammerDamageType.PENCIL,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: null, hit: SoundKeys.PENCIL_ACTION, destroy: null),
        picture = ElementPicture.Standing,
        wearsOut = false,
    };
}
