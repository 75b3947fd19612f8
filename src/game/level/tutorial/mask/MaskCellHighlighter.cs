using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>Lays a dark mask over the screen that leaves some cells of the field open.</summary>
public sealed class MaskCellHighlighter : Component, ICellHighlighter
{
    public const float FadeDuration = 0.3f;

    /// <summary>Edges right on the middle of a row of pixels would belong to both neighbours, and show as a dark line.</summary>
    private const float OFF_PIXELS = 0.0031f;

    [Field] private TintTileBuilder _tintTileBuilder = null!;

    private ILevelController _levelController = null!;
    private SceneObject? _tintInstance;

    public void initialize(ILevelController levelController) => _levelController = levelController;

    public void highlightCells(List<Cell> cellList)
    {
        World.current.find<GameUI_OtherElements>(includeInactive: true)?.disableTint();
        removeMask();
        if (World.current.find<LevelView>() is not { } field)
            return;
        cellList.RemoveAll(static cell => cell == null);
        field.lightArrows(cellList);
        chooseTiles(new LitCells(cellList.ConvertAll(static cell => cell.positionInModel)), cellList);
        _tintInstance = new SceneObject("TintHolder", field.transform);
        _tintInstance.transform.localPosition = new Vector3(OFF_PIXELS, OFF_PIXELS, 0);
        _tintTileBuilder.create(_tintInstance);
    }

    public void disableHighlight()
    {
        if (_tintInstance is not { isDestroyed: false } mask)
            return;
        World.current.find<LevelView>()?.lightArrows([]);
        foreach (var tile in mask.getAllInChildren<CellTintComponent>())
            tile.renderer.tweenAlpha(0, FadeDuration);
        // It may be gone by then, and another one there.
        World.current.delays.add(FadeDuration, true, () => mask.setActive(false));
    }

    protected override void onDisabled() => removeMask();

    private void removeMask()
    {
        _tintInstance?.destroy();
        _tintInstance = null;
    }

    private void chooseTiles(LitCells lit, List<Cell> cells)
    {
        var model = _levelController.levelModel;
        var size = model.levelSize;
        _tintTileBuilder.initialize(size, Cell.SIZE, new Vector3((1 - size.x) * Cell.SIZE / 2, (size.y - 1) * Cell.SIZE / 2, 0));
        foreach (var cell in cells)
            _tintTileBuilder.addTile(cell.positionInModel.x, cell.positionInModel.y, lit.openTile(cell.positionInModel));

        var field = Array.ConvertAll(model.getAllCells(), static cell => cell.positionInModel);
        var (left, right) = (field.Min(static at => at.x), field.Max(static at => at.x));
        var (top, bottom) = (field.Min(static at => at.y), field.Max(static at => at.y));
        for (var x = left; x <= right; x++)
            for (var y = top; y <= bottom; y++)
                if (!lit.contains((x, y)))
                    _tintTileBuilder.addTile(x, y, lit.darkTile((x, y)));
    }
}
