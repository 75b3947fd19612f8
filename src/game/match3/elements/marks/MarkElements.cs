/*
 * Descriptions of things that mark a cell or its edges and take no blows. All are built from the
 * first one, which has no hits, goal, sounds, worth or picture, and each copy replaces only what
 * sets it apart. A change to that base therefore reaches every mark that doesn't override it, and
 * it must stay first because static fields are set in the order they are written.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Marks;

/// <summary>What says something about a cell, and is never hit.</summary>
public static class MarkElements
{
    /// <summary>
    /// The defaults are the strict ones: Held keeps the glove and reshuffles off the piece, and
    /// UntilRemoved hides a statue. A new mark that should leave pieces or statues alone must say
    /// so itself.
    /// </summary>
    public static readonly ElementDescription nothing = new()
    {
        letter = null,
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 2,
        room = PieceRoom.Held,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0),
        sounds = ElementSounds.silent,
        picture = ElementPicture.None,
    };

    /// <summary>A slab on which pieces lie as on any floor, and over which neither oil nor wallpaper spreads.</summary>
    public static readonly ElementDescription stone = nothing with
    {
        letter = new ElementLetter('@', "", "stone"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 13,
        cover = StatueCover.Forever,
        worth = new ElementWorth(0.05f),
        sounds = new ElementSounds(select: SoundKeys.STONE_SELECT, hit: null, destroy: null),
        picture = ElementPicture.Floor,
    };

    /// <summary>Walls stand between cells, and only share its worth and its place among the pictures.</summary>
    public static readonly ElementDescription wall = nothing with
    {
        cellLayer = Cell.ModifierLayers.TOP,
        drawingLayer = Modifier.ModifierLayers.TOP,
        order = 26,
        worth = new ElementWorth(0.05f),
    };

    /// <summary>
    /// Lies in the top layer and comes right after walls, 27 against 26. Free and None let pieces
    /// and statues behave as if it weren't there.
    /// </summary>
    public static readonly ElementDescription portal = nothing with
    {
        letter = new ElementLetter('[', "1 ]1", "entry and exit of a portal"),
        cellLayer = Cell.ModifierLayers.TOP,
        drawingLayer = Modifier.ModifierLayers.PORTAL,
        order = 27,
        room = PieceRoom.Free,
        cover = StatueCover.None,
        picture = ElementPicture.Standing,
        isStruckOnTop = false,
    };

    /// <summary>
    /// Keeps the base's bottom layer and order 2, and changes nothing for the piece or statue in
    /// its cell.
    /// </summary>
    public static readonly ElementDescription fallDoor = nothing with
    {
        letter = new ElementLetter('/', "", "new pieces come in here only"),
        room = PieceRoom.Free,
        cover = StatueCover.None,
        picture = ElementPicture.Standing,
        isStruckOnTop = false,
    };

    /// <summary>
    /// Once a field has one of these, ingredients are collected at catchers instead of in the
    /// lowest cell of each column. Its cell otherwise treats pieces as free.
    /// </summary>
    public static readonly ElementDescription ingredientCatcher = nothing with
    {
        letter = new ElementLetter('u', "", "ingredient catcher"),
        room = PieceRoom.Free,
        cover = StatueCover.None,
        picture = ElementPicture.Floor,
        isStruckOnTop = false,
    };

    /// <summary>
    /// EmptyAtFirst stands alone, without Closed, so pieces can still come in later; without Gloves
    /// and Reshuffles, those two leave the cell alone as well. It has no picture, and its cover
    /// stays UntilRemoved from the base.
    /// </summary>
    public static readonly ElementDescription initialGenerationBlocker = nothing with
    {
        letter = new ElementLetter('\'', "", "a cell that the game leaves empty at first"),
        room = PieceRoom.EmptyAtFirst,
    };
}
