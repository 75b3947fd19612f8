using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Borders;
using static Velmora.Game.Match3.View.Borders.BorderCornerPosition;

namespace Velmora.Game.Match3.View.Cells;

/// <summary>The pieces of the field's frame that lie around one cell.</summary>
public sealed class CellBorders(Transform cell)
{
    private readonly List<SpriteRenderer> _pieces = [];
    private readonly List<SpriteRenderer> _below = [];
    private int _used;
    private int _usedBelow;

    /// <summary>Frames every side of the cell on which the field ends.</summary>
    public void setup(BordersHelper borders, Dictionary<NeigbourCellPosition, Cell?> neighbours)
    {
        clear();
        frame(Directions.LEFT, NeigbourCellPosition.left, leftUp, leftDown);
        frame(Directions.RIGHT, NeigbourCellPosition.right, rightUp, rightDown);
        frame(Directions.UP, NeigbourCellPosition.up, upRight, upLeft);
        frame(Directions.DOWN, NeigbourCellPosition.down, downRight, downLeft);

        void frame(Directions side, NeigbourCellPosition neighbour, BorderCornerPosition first, BorderCornerPosition second)
        {
            if (neighbours.GetValueOrDefault(neighbour) != null)
                return;
            lay(borders, BorderCornerType.line, borders.linesData[side], side == Directions.DOWN);
            bend(first);
            bend(second);
        }

        void bend(BorderCornerPosition position)
        {
            var corner = borders.cornersData[position];
            var shape = BordersHelper.chooseShape(corner, neighbours);
            lay(borders, shape, shape switch
            {
                BorderCornerType.inner => corner.inner,
                BorderCornerType.outer => corner.outer,
                _ => corner.flat,
            }, position is downRight or downLeft || shape != BorderCornerType.flat && position is leftDown or rightDown);
        }
    }

    public void clear()
    {
        foreach (var piece in _pieces)
            piece.sceneObject.setActive(false);
        foreach (var piece in _below)
            piece.sceneObject.setActive(false);
        _used = _usedBelow = 0;
    }

    private void lay(BordersHelper borders, BorderCornerType shape, BorderLineData place, bool isLower)
    {
        if (_used == _pieces.Count)
            _pieces.Add(borders.createBorderInstance(cell));
        show(_pieces[_used++], borders, shape, place, Vector3.Zero);
        for (var i = 0; isLower && i < borders.countBelow; i++)
        {
            if (_usedBelow == _below.Count)
                _below.Add(borders.createInstanceBelow(i, cell));
            show(_below[_usedBelow++], borders, shape, place, borders.distanceBelow(i));
        }
    }

    private static void show(SpriteRenderer piece, BordersHelper borders, BorderCornerType shape, BorderLineData place, Vector3 shift)
    {
        piece.sprite = borders.getBorderSprite(shape);
        piece.transform.localPosition = place.localPosition + shift;
        piece.transform.localRotation = place.eulerAngles;
        piece.sceneObject.setActive(true);
    }
}
