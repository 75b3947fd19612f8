using System.Numerics;

namespace Velmora.Game.Ui.Popups;

/// <summary>Makes the cells of a popup's grid square, and so large that a row of them fills its width.</summary>
public sealed class PopupItemSizeCounter : Component
{
    [Field] private Canvas? canv;

    protected override void onCreated()
    {
        if (get<GridGroup>() is not { } grid || Math.Max(grid.columns, grid.rows) is not (> 0 and var count))
            return;
        // Whole pixels, so that the lines between the cells stay sharp.
        var pixels = canv is { } canvas ? canvas.scaleFactor : 1;
        grid.cellSize = new Vector2(MathF.Round(transform.rect.width * pixels) / pixels / count);
    }
}
