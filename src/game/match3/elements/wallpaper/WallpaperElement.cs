using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Wallpaper;

/// <summary>Wallpaper covers one more cell after each move that leaves it alone.</summary>
public static class WallpaperElement
{
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('W', "2", "wallpaper; it spreads"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 14,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside | HitKinds.StrongBeside,
        hitPoints = new HitPoints(1, 3),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.WALLPAPER, "mod_31"),
        counted = CountedHits.Each,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.First,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: SoundKeys.WALLPAPER_SELECT, hit: null, destroy: SoundKeys.WALLPAPER_DESTROY,
            spread: SoundKeys.WALLPAPER_ACTION),
        picture = ElementPicture.Standing,
        eachHit = static cell => cell.raiseWallpaperWasDamaged(),
    };
}
