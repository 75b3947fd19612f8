using System.Numerics;
using Velmora.Game.Level.Tutorial.Mask;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Spare.Level;

/// <summary>
/// Darkens the field alone, with one picture into which a shader cuts square holes. The game uses
/// <see cref="MaskCellHighlighter"/>.
/// </summary>
public sealed class CellHighlighter : Component, ICellHighlighter
{
    /// <summary>Further cells stay dark.</summary>
    public const int MAX_AVAILABLE_REGIONS_TO_HIGHLIGHT = 99;

    private const string TINT_TEMPLATE = "TintPrefab";
    private const string RECTS = "_RectArray";

    private ILevelController _levelController = null!;
    private Material _material = null!;
    private SceneObject? _tintInstance;

    /// <summary>Fits the tint to the field that is being played.</summary>
    public void initialize(ILevelController levelController)
    {
        _levelController = levelController;
        _tintInstance?.destroy();
        _tintInstance =
            GFXLoader.instance.loadEffectByName("Prefabs/", TINT_TEMPLATE, true)!.copy(World.current.find<LevelView>()!.transform);
        var size = levelController.levelModel.levelSize;
        _tintInstance.transform.localScale = new Vector3(size.x * Cell.SIZE, size.y * Cell.SIZE, 1);
        var picture = _tintInstance.get<SpriteRenderer>()!;
        picture.material = _material = picture.material!.copy();
        disableHighlight();
    }

    public void highlightCells(List<Cell> cellList)
    {
        _tintInstance!.setActive(true);
        cellList.RemoveAll(static cell => cell == null);
        Log.info("Highlighted " + string.Join(", ", cellList.Select(static cell => LevelView.viewOf(cell)?.sceneObject.name)));
        _material.setVectorArray(RECTS, cellList.Take(MAX_AVAILABLE_REGIONS_TO_HIGHLIGHT).Select(rectOf));
    }

    public void disableHighlight() => _tintInstance?.setActive(false);

    protected override void onDestroyed() => _tintInstance?.destroy();

    /// <summary>Rows count from the top, the shader from the bottom.</summary>
    private Vector4 rectOf(Cell cell)
    {
        var (at, size) = (cell.positionInModel, _levelController.levelModel.levelSize);
        return new Vector4(at.x, size.y - at.y - 1, at.x + 1, size.y - at.y) / new Vector4(size.x, size.y, size.x, size.y);
    }
}
