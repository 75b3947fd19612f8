/*
 * Turns events on the field into sound keys and hands them to SoundManager. Sounds of cell
 * modifiers are read from ElementTable, while those of covers, pieces and explosions are chosen by
 * the switches here. The public methods end in the private play, which drops a null key, so a kind
 * without a sound needs no check by the caller. The class keeps no state between calls: the count
 * of matches in a turn must come from the caller.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Feedback;

/// <summary>Finds the sound of what happens on the field. Much of it has none.</summary>
public static class SoundHelper
{
    /// <summary>
    /// Ordered by the number of the match, the first at index 0. playMachSound takes its upper
    /// limit from the length, so a longer list needs no other change.
    /// </summary>
    private static readonly SoundKeys[] matchSoundsToPlay =
        [SoundKeys.ENTITY_MATCH1ST, SoundKeys.ENTITY_MATCH2ND, SoundKeys.ENTITY_MATCH3RD, SoundKeys.ENTITY_MATCH4TH,
            SoundKeys.ENTITY_MATCH5];

    /// <summary>An element of the field was hit and still stands.</summary>
    public static void playRemoveHPSound(CellModifierTypes type) => play(ElementTable.of(type).sounds.hit);

    public static void playDestroySound(CellModifierTypes type) => play(ElementTable.of(type).sounds.destroy);

    /// <summary>A layer has come into one more cell.</summary>
    public static void playSpreadSound(CellModifierTypes type) => play(ElementTable.of(type).sounds.spread);

    /// <summary>
    /// Covers have no separate hit sound: one that loses a hit point but stays sounds just like one
    /// that is destroyed.
    /// </summary>
    public static void playRemoveHPSound(EntityModifierTypes type) => playDestroySound(type);

    public static void playDestroySound(EntityModifierTypes type) => play(type switch
    {
        EntityModifierTypes.ICE => SoundKeys.ICE_DESTROY,
        EntityModifierTypes.CHAIN => SoundKeys.CHAIN_DESTROY,
        EntityModifierTypes.WINDOW => SoundKeys.JELLY_DESTROY,
        _ => null,
    });

    /// <summary>
    /// Both ring box kinds share one sound. A piece of a kind not listed gives null and goes
    /// silently.
    /// </summary>
    public static void playDestroyEntitySound(EntityTypes type) => play(type switch
    {
        EntityTypes.COOKIE => SoundKeys.COOKIE_DESTROY,
        EntityTypes.NUT => SoundKeys.NUT_DESTROY,
        EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX => SoundKeys.RING_BOX_DESTROY,
        _ => null,
    });

    /// <summary>A cell is touched while no other is selected: its topmost part answers.</summary>
    public static void playSelectSound(Cell cell) => play(selectSoundOf(cell));

    /// <summary>A bonus, or two together, went off.</summary>
    public static void playExplosionSound(EntityExplosionTypes type) => play(type switch
    {
        EntityExplosionTypes.JET or EntityExplosionTypes.JET_JET or EntityExplosionTypes.JET_ROCKET => SoundKeys.GLIDER_ACTION,
        EntityExplosionTypes.ROCKET_V or EntityExplosionTypes.ROCKET_H or EntityExplosionTypes.ROCKET_ROCKET
            or EntityExplosionTypes.ROCKET_BOMB => SoundKeys.ROCKET_ACTION,
        EntityExplosionTypes.RAINBOW or EntityExplosionTypes.RAINBOW_RAINBOW or EntityExplosionTypes.PIE => SoundKeys.RAINBOW_ACTION,
        EntityExplosionTypes.BOMB or EntityExplosionTypes.BOMB_BOMB => SoundKeys.BOMB_ACTION,
        _ => null,
    });

    /// <summary>Each match of a turn sounds a step higher, up to the fifth.</summary>
    public static void playMachSound(int matchesInRow)
    {
        // Zero or less is silent, and would otherwise index before the start of the array. A count
        // of 1 plays index 0; a count of 7 is cut to 5 and plays index 4, so long chains repeat
        // the last sound.
        if (matchesInRow > 0)
            play(matchSoundsToPlay[Math.Min(matchesInRow, matchSoundsToPlay.Length) - 1]);
    }

    /// <summary>
    /// Looks from the top down: cell modifiers, then covers of the piece, then its bonus. It always
    /// gives a key, with GEM_SELECT as the fallback, even for a cell without a piece.
    /// </summary>
    internal static SoundKeys selectSoundOf(Cell cell)
    {
        // A modifier hides what lies under it: if it has no select sound of its own, the answer is
        // GEM_SELECT and the piece is not looked at.
        if (cell.hasAnyModifier())
            return cell.getHigestModifier() is { } top && ElementTable.of(top.cellModifierType).sounds.select is { } sound
                ? sound
                : SoundKeys.GEM_SELECT;
        if (cell.entity is { } piece && piece.hasAnyModifier())
            return (EntityModifierTypes?)piece.getHigestModifier()?.type switch
            {
                EntityModifierTypes.ICE => SoundKeys.ICE_SELECT,
                EntityModifierTypes.CHAIN => SoundKeys.CHAIN_SELECT,
                EntityModifierTypes.WINDOW => SoundKeys.JELLY_SELECT,
                _ => SoundKeys.GEM_SELECT,
            };
        return cell.entity?.bonusType switch
        {
            BonusTypes.ROCKET_V or BonusTypes.ROCKET_H => SoundKeys.ROCKET_SELECT,
            BonusTypes.GLIDER => SoundKeys.GLIDER_SELECT,
            BonusTypes.BOMB => SoundKeys.BOMB_SELECT,
            BonusTypes.RAINBOW => SoundKeys.RAINBOW_SELECT,
            _ => SoundKeys.GEM_SELECT,
        };
    }

    private static void play(SoundKeys? key)
    {
        if (key is { } known)
            SoundManager.play(known);
    }
}
