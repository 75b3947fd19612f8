/*
 * Checks sizes and places given by layout groups, fitters and stretched anchors. The tests change
 * an element and read its rect straight away, mostly without running a frame or asking for a
 * rebuild, so reading has to bring the layout up to date. left and top measure a child from its
 * parent's upper left corner, whatever the pivots and anchors are. The last test instead rebuilds
 * explicitly and limits the memory that repeated changes may take.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Takes the child's corner through world space into the parent's space, then subtracts the
    /// parent's left edge. The child must have a parent.
    /// </summary>
    private static float left(Transform child) => child.parent!.toLocal(child.toWorld(child.rect.min)).X - child.parent.rect.x;

    /// <summary>
    /// Counts downwards from the parent's upper edge, so 0 means the two tops touch.
    /// </summary>
    private static float top(Transform child) => child.parent!.rect.max.Y - child.parent.toLocal(child.toWorld(child.rect.max)).Y;

    [Fact]
    public void a_row_shares_its_width_by_wishes_and_is_right_as_soon_as_it_is_read()
    {
        var row = _stage.element("Row", 400, 100);
        var group = row.sceneObject.add<HorizontalGroup>();
        group.controlWidth = group.controlHeight = group.expandHeight = true;
        group.padding = new Padding(10, 5, 20, 15);
        group.spacing = 10;
        var first = _stage.element("A", 1, 1, row).sceneObject.add<LayoutElement>();
        first.preferredWidth = 100;
        var second = _stage.element("B", 1, 1, row).sceneObject.add<LayoutElement>();
        second.minWidth = 50;
        second.flexibleWidth = 1;
        Assert.Equal(100, first.transform.rect.width, 2);
        Assert.Equal(80, first.transform.rect.height, 2);
        // The flexible element takes what remains: 400 less padding 10 and 20, spacing 10 and the
        // first one's 100 is 260. It starts at 10 + 100 + 10 = 120.
        Assert.Equal(260, second.transform.rect.width, 2);
        Assert.Equal(120, left(second.transform), 2);

        // An inactive child takes neither width nor spacing. The first one, aligned right, then
        // starts at 400 - 20 - 100 = 280.
        second.sceneObject.setActive(false);
        group.childAlignment = Alignment.UpperRight;
        Assert.Equal(280, left(first.transform), 2);

        second.sceneObject.setActive(true);
        // Too narrow for the wishes: 130 less 30 of padding and 10 of spacing leaves 90. The
        // second keeps its minimum of 50, and the first shrinks from 100 to 40.
        row.sizeDelta = new Vector2(130, 100);
        Assert.Equal(50, second.transform.rect.width, 1);
        Assert.Equal(40, first.transform.rect.width, 1);
    }

    [Fact]
    public void a_column_grows_with_its_rows_through_nested_groups()
    {
        var column = _stage.element("Column", 300, 10);
        column.sceneObject.add<VerticalGroup>().controlHeight = true;
        column.sceneObject.add<SizeFitter>().vertical = SizeFit.Preferred;
        var inner = _stage.element("Inner", 300, 1, column);
        // The inner group's height comes from its rows, 40 + 4 + 40 = 84, and the outer fitter has
        // to take it over. With a row of 60 it is 104.
        inner.sceneObject.add<VerticalGroup>().spacing = 4;
        var row = _stage.element("Row", 300, 40, inner);
        _stage.element("Row", 300, 40, inner);
        Assert.Equal(84, column.rect.height, 2);
        row.sizeDelta = new Vector2(300, 60);
        Assert.Equal(104, column.rect.height, 2);
        // The destroyed row must drop out of the layout at once together with its spacing, which
        // leaves 40.
        row.sceneObject.destroy();
        Assert.Equal(40, column.rect.height, 2);
    }

    [Theory]
    [InlineData(3, 0, false, 2, 1, 210f, 110f)]
    [InlineData(0, 2, false, 2, 0, 210f, 0f)]
    [InlineData(0, 2, true, 0, 1, 0f, 110f)]
    [InlineData(0, 0, false, 0, 2, 0f, 220f)]
    public void a_grid_counts_its_cells(int columns, int rows, bool down, int expectedColumn, int expectedRow, float x, float y)
    {
        var grid = _stage.element("Grid", 240, 400);
        var group = grid.sceneObject.add<GridGroup>();
        group.cellSize = new Vector2(100, 100);
        group.spacing = new Vector2(5, 10);
        group.columns = columns;
        group.rows = rows;
        group.fillsColumnsFirst = down;
        var cells = Enumerable.Range(0, 6).Select(i => _stage.element(i.ToString(), 1, 1, grid)).ToArray();
        // Looks for the cell by its place; Single also fails if two cells lie there. A step is 105
        // across and 110 down, so column 2 in row 1 is at 210, 110.
        var at = cells.Single(cell => MathF.Abs(left(cell) - x) < 0.01f && MathF.Abs(top(cell) - y) < 0.01f);
        // With two rows, six cells make three columns. With neither count given the width decides:
        // two cells need 205 of the 240, three would need 310.
        var across = columns > 0 ? columns : rows > 0 ? 3 : 2;
        // Filling by rows, column 2 in row 1 of three columns is index 1 * 3 + 2 = 5. Filling
        // downwards with two rows, column 0 in row 1 is index 1.
        Assert.Equal(down ? expectedColumn * rows + expectedRow : expectedRow * across + expectedColumn, at.siblingIndex);
    }

    [Theory]
    [InlineData(AspectFit.InsideParent, 200, 100)]
    [InlineData(AspectFit.AroundParent, 300, 150)]
    [InlineData(AspectFit.WidthDecides, 50, 25)]
    [InlineData(AspectFit.HeightDecides, 80, 40)]
    public void a_proportion_is_kept(AspectFit mode, float width, float height)
    {
        var frame = _stage.element("Frame", 100, 100);
        var picture = _stage.element("Picture", 50, 40, frame).sceneObject.add<AspectFitter>();
        picture.ratio = 2;
        picture.mode = mode;
        // Resized after the mode is set, so the fitter has to follow its parent. In 200 by 150 at
        // ratio 2, the largest fit inside is 200 by 100 and the smallest cover is 300 by 150. The
        // other two modes keep the picture's own width of 50 or height of 40.
        frame.sizeDelta = new Vector2(200, 150);
        Assert.Equal(new Vector2(width, height), picture.transform.rect.size);
    }

    [Fact]
    public void groups_inside_stretched_elements_follow_the_window()
    {
        var bar = _stage.element("Bar", 0, 100);
        // Anchors from 0 to 1 with a width of 0 stretch the bar over the whole canvas: 1440 gives
        // two halves of 720, and 1920 gives 960 each.
        bar.anchorMin = new Vector2(0, 0.5f);
        bar.anchorMax = new Vector2(1, 0.5f);
        var group = bar.sceneObject.add<HorizontalGroup>();
        group.controlWidth = group.expandWidth = true;
        var half = _stage.element("Half", 1, 100, bar);
        _stage.element("Half", 1, 100, bar);
        Assert.Equal(720, half.rect.width, 1);
        Screen.resize(1920, 1080);
        Assert.Equal(960, half.rect.width, 1);
        Assert.Equal(1, _stage.canvas.scaleFactor, 3);
    }

    [Fact]
    public void what_is_at_rest_costs_no_memory_and_a_recycled_row_hardly_any()
    {
        var column = _stage.element("Column", 300, 10);
        column.sceneObject.add<VerticalGroup>().controlHeight = true;
        var rows = Enumerable.Range(0, 20).Select(_ => _stage.element("Row", 300, 1, column).sceneObject.add<LayoutElement>()).ToArray();
        // Runs the same work beforehand, so that what is allocated only in the first rounds stays
        // out of the measurement.
        for (var i = 0; i < 300; i++)
            change(i);
        Assert.InRange(Memory.takenBy(() =>
        {
            for (var i = 0; i < 100; i++)
                change(i);
        }), 0, 100);

        void change(int i)
        {
            // The rows take turns, and a row's new height differs from its last one, so each call
            // causes real layout work.
            rows[i % 20].preferredHeight = 20 + i;
            column.rebuildLayout();
            // The last row's place depends on the heights above it, so reading it needs the
            // finished layout.
            _ = rows[19].transform.position;
        }
    }
}
