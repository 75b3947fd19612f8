using System.Numerics;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using static Velmora.Game.Match3.Model.NeigbourCellPosition;

namespace Velmora.Game.Match3.View.Borders;

/// <summary>Knows the pieces of the frame around a field and how they lie on its cells.</summary>
public sealed class BordersHelper
{
    private SceneObject _template = null!;
    private SceneObject[] _templatesBelow = null!;
    private string _suffix = "";

    public IReadOnlyDictionary<Directions, BorderLineData> linesData { get; private set; } = null!;

    public IReadOnlyDictionary<BorderCornerPosition, BorderCornerData> cornersData { get; private set; } = null!;

    /// <summary>Chooses the frame for a kind of level and measures its pieces; comes before everything else.</summary>
    public void prepareAllNeededData(LevelComplexity levelComplexity, bool isOneShotLevel, bool isSpecialLevel)
    {
        _suffix = (isOneShotLevel, isSpecialLevel) switch
        {
            (true, true) => "",
            (true, false) => "-oneshot",
            (false, true) => "-special",
            _ => levelComplexity switch
            {
                LevelComplexity.EASY or LevelComplexity.NORMAL => "-normal",
                LevelComplexity.HARD => "-hard",
                LevelComplexity.TOO_HARD => "-superhard",
                _ => "",
            },
        };
        var offsets = Resources.load<CellBorderData>(DATA_ASSETS_FOLDER + "cellBorderData") ?? new CellBorderData();
        _template = Resources.load<SceneObject>(BORDERS_FOLDER + "Border")!;
        _templatesBelow = [Resources.load<SceneObject>(BORDERS_FOLDER + "Lip")!, Resources.load<SceneObject>(BORDERS_FOLDER + "Shade")!];
        linesData = measureLines(offsets);
        cornersData = measureCorners(offsets);
    }

    /// <summary>The lip and the shadow, which a piece on the lower side of the frame has below it.</summary>
    public int countBelow => _templatesBelow.Length;

    public SpriteRenderer createBorderInstance(Transform parent) => _template.copy(parent).get<SpriteRenderer>()!;

    public SpriteRenderer createInstanceBelow(int which, Transform parent) => _templatesBelow[which].copy(parent).get<SpriteRenderer>()!;

    /// <summary>How far below its piece the lip or the shadow lies.</summary>
    public Vector3 distanceBelow(int which) => _templatesBelow[which].transform.localPosition;

    public Sprite? getBorderSprite(BorderCornerType type) => Sprites.load(ENTITY_SPRITES_ATLAS, type + _suffix);

    /// <summary>The shape of a corner: inner round a diagonal neighbour, outer where the side ends too, flat where it goes on.</summary>
    public static BorderCornerType chooseShape(BorderCornerData corner, IReadOnlyDictionary<NeigbourCellPosition, Cell?> neighbours)
    {
        if (neighbours.GetValueOrDefault(corner.cornerType) != null)
            return BorderCornerType.inner;
        return neighbours.GetValueOrDefault(corner.cornerSubType) == null ? BorderCornerType.outer : BorderCornerType.flat;
    }

    private Vector2 halfSizeOf(BorderCornerType type) => (getBorderSprite(type)?.size ?? Vector2.Zero) / 2;

    private Dictionary<Directions, BorderLineData> measureLines(CellBorderData offsets)
    {
        var far = Cell.SIZE / 2 + halfSizeOf(BorderCornerType.line).Y + offsets.LineOffset;
        return new Dictionary<Directions, BorderLineData>
        {
            [Directions.UP] = new(0, far, 0),
            [Directions.DOWN] = new(0, -far, 180),
            [Directions.LEFT] = new(-far, 0, 90),
            [Directions.RIGHT] = new(far, 0, 270),
        };
    }

    private Dictionary<BorderCornerPosition, BorderCornerData> measureCorners(CellBorderData o)
    {
        const float cell = Cell.SIZE / 2;
        var line = halfSizeOf(BorderCornerType.line).X;
        var flat = halfSizeOf(BorderCornerType.flat);
        var outer = halfSizeOf(BorderCornerType.outer);
        var inner = halfSizeOf(BorderCornerType.inner);
        // Along the side and away from the cell, for the upper and lower sides, then for the others.
        var (innerX1, innerY1) = (line + inner.Y + o.Inner1OffsetX, cell + inner.X + o.Inner1OffsetY);
        var (outerX1, outerY1) = (line + outer.Y + o.Outer1OffsetX, cell + 2 * flat.Y + o.Outer1OffsetY);
        var (innerX2, innerY2) = (cell + inner.X + o.Inner2OffsetX, line + inner.Y + o.Inner2OffsetY);
        var (outerX2, outerY2) = (cell + 2 * flat.Y + o.Outer2OffsetX, line + outer.Y + o.Outer2OffsetY);
        var (along, away) = (line + flat.X, cell + flat.Y + o.LineOffset);
        return new Dictionary<BorderCornerPosition, BorderCornerData>
        {
            [BorderCornerPosition.upRight] =
                new(right_up, right, at(innerX1, innerY1, 0, 180, 90), at(outerX1, outerY1, 0, 0, -90), at(along, away, 0, 0, 0)),
            [BorderCornerPosition.upLeft] =
                new(left_up, left, at(-innerX1, innerY1, 0, 0, 90), at(-outerX1, outerY1, 0, 180, -90), at(-along, away, 0, 0, 0)),
            [BorderCornerPosition.downRight] =
                new(right_down, right, at(innerX1, -innerY1, 0, 0, -90), at(outerX1, -outerY1, 0, 180, 90), at(along, -away, 0, 0, 180)),
            [BorderCornerPosition.downLeft] =
                new(left_down, left, at(-innerX1, -innerY1, 0, 180, -90), at(-outerX1, -outerY1, 0, 0, 90), at(-along, -away, 0, 0, 180)),
            [BorderCornerPosition.leftUp] =
                new(left_up, up, at(-innerX2, innerY2, 0, 180, 0), at(-outerX2, outerY2, 0, 0, 0), at(-away, along, 0, 0, 90)),
            [BorderCornerPosition.leftDown] =
                new(left_down, down, at(-innerX2, -innerY2, 180, 180, 0), at(-outerX2, -outerY2, 180, 0, 0), at(-away, -along, 0, 0, 90)),
            [BorderCornerPosition.rightUp] =
                new(right_up, up, at(innerX2, innerY2, 0, 0, 0), at(outerX2, outerY2, 0, 180, 0), at(away, along, 0, 0, 270)),
            [BorderCornerPosition.rightDown] =
                new(right_down, down, at(innerX2, -innerY2, 180, 0, 0), at(outerX2, -outerY2, 180, 180, 0), at(away, -along, 0, 0, 270)),
        };

        static BorderLineData at(float x, float y, float angleX, float angleY, float angleZ) =>
            new(new Vector3(angleX, angleY, angleZ), new Vector3(x, y, 0));
    }
}
