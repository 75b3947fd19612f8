using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Finds out how what lay under the floor flies, from the cells that it covered.</summary>
public sealed class FlyTargetsViewStatueHelper
{
    private const string ON_FIELD = CELLS_MODIFIERS_FOLDER + "mod_51_";
    private const string IN_FLIGHT = CELLS_MODIFIERS_FOLDER + "FlyStatues/mod_51_";
    private const int SMALL = 2;

    private readonly Dictionary<(int width, int height), StatueFlyData> _known = [];

    /// <summary>Null when no toy of the goal begins in that cell.</summary>
    public StatueFlyData? chooseStatueData(GridPosition statueStartPosition, Target target) =>
        findCells(statueStartPosition, target) is { } cells ? foundNeededStatueSprite(cells) : null;

    /// <summary>A gift lies in the middle of its cells, and shrinks to nothing on its way.</summary>
    public StatueFlyData chooseSpecialItemData(GridPosition startPosition, Target target, Sprite? sprite)
    {
        var last = findCells(startPosition, target)?[^1] ?? startPosition;
        return new StatueFlyData(sprite, spriteShifts: new Vector2(last.x - startPosition.x, startPosition.y - last.y) * Cell.SIZE / 2);
    }

    /// <summary>
    /// The cells run from the upper left one to the lower right one. Upright toys are turned until they lie like the icon.
    /// </summary>
    public StatueFlyData foundNeededStatueSprite(List<GridPosition> statueData)
    {
        var (width, height) = (statueData[^1].x - statueData[0].x + 1, statueData[^1].y - statueData[0].y + 1);
        if (_known.TryGetValue((width, height), out var known))
            return known;
        var (lying, flying) = (Sprites.load($"{ON_FIELD}{width}{height}"), Sprites.load($"{IN_FLIGHT}{width}{height}"));
        var shifts = lying == null || flying == null
            ? Vector2.Zero
            : countStatuePivotShift(pivotOf(lying), pivotOf(flying), lying.pixelsPerUnit);
        return _known[(width, height)] =
            new StatueFlyData(flying, height > width ? -90 : 0, statueData.Count == SMALL ? 0.7f : 0.4f, shifts);
    }

    public Vector3 setupStatueStartpositionDueToSpriteNewPivot(Vector3 initPos, StatueFlyData flyData) =>
        initPos + new Vector3(flyData.spriteShifts, 0);

    /// <summary>From one pivot to another, both in pixels, in units of the field.</summary>
    public Vector2 countStatuePivotShift(Vector2 initial, Vector2 needed, float pixelsPerUnit) => (needed - initial) / pixelsPerUnit;

    private static Vector2 pivotOf(Sprite sprite) => sprite.pivot * new Vector2(sprite.width, sprite.height);

    private static List<GridPosition>? findCells(GridPosition first, Target target)
    {
        if (target.hiddenStatuesTargetData != null)
            foreach (var cells in target.hiddenStatuesTargetData.Values)
                if (cells.Count > 0 && cells[0] == first)
                    return cells;
        return null;
    }
}
