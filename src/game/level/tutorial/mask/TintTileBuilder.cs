using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>Makes masks out of copies of one tile.</summary>
public sealed class TintTileBuilder : Component, ITintTileBuilder
{
    private readonly Dictionary<GridPosition, TintCornerType> _tilesToBuild = [];

    [Field] private SceneObject _cellTintTemplate = null!;

    /// <summary>The pieces around the field lie over the panels beside it.</summary>
    [Field] private int _kOrderAboveUI = 1;

    private LevelSize _dimentions;
    private float _tileSize;
    private Vector3 _startPosition;

    public IReadOnlyDictionary<GridPosition, TintCornerType> tilesToBuild => _tilesToBuild;

    public void addTile(int col, int row, TintCornerType cornerType) => _tilesToBuild[(col, row)] = cornerType;

    public void initialize(LevelSize dimentions, float tileSize, Vector3 position)
    {
        (_dimentions, _tileSize, _startPosition) = (dimentions, tileSize, position);
        _tilesToBuild.Clear();
        for (var col = 0; col < dimentions.x; col++)
            for (var row = 0; row < dimentions.y; row++)
                addTile(col, row, TintCornerType.FULL);
    }

    public void create(SceneObject holder)
    {
        foreach (var ((col, row), type) in _tilesToBuild)
            addPiece(holder, _startPosition + new Vector3(col * _tileSize, -row * _tileSize, 0), Vector2.One, type);

        var (columns, rows) = _dimentions;
        var width = columns * _tileSize;
        var lastRow = _startPosition.Y - _tileSize * (rows - 1);
        var middle = new Vector2(_startPosition.X + (width - _tileSize) / 2, (_startPosition.Y + lastRow) / 2);
        addOuterPiece(holder, _startPosition.X - 5.5f * _tileSize, middle.Y, 10, 10 * rows);
        addOuterPiece(holder, _startPosition.X + width + 4.5f * _tileSize, middle.Y, 10, 10 * rows);
        addOuterPiece(holder, middle.X, lastRow - 3 * _tileSize, columns, 5);
        addOuterPiece(holder, middle.X, _startPosition.Y + 3 * _tileSize, columns, 5);
    }

    private void addOuterPiece(SceneObject holder, float x, float y, int columns, int rows)
    {
        var piece = addPiece(holder, new Vector3(x, y, 0), new Vector2(columns, rows), TintCornerType.FULL);
        piece.renderer.sortingLayer = SortingLayer.UI;
        piece.renderer.sortingOrder = _kOrderAboveUI;
    }

    private CellTintComponent addPiece(SceneObject holder, Vector3 place, Vector2 tiles, TintCornerType type)
    {
        var piece = _cellTintTemplate.copy(holder.transform).get<CellTintComponent>()!;
        piece.transform.localPosition = place;
        piece.transform.localScale = new Vector3(tiles * _tileSize, 1);
        piece.setCornerType(type);
        return piece;
    }
}
