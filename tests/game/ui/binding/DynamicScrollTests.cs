/*
 * Checks a vertical list that shows many items with a few rows, which move to the other end as the
 * content scrolls. fill comes before make, so the list is complete when the view binds to it.
 * make, scroll and the tests run a few frames after a change, because the rows are placed during
 * frames. The result is read through shown, where "1@200" is an active row with text 1 that begins
 * 200 below the top of the content, and through length, the height of the content.
 */
using System.Diagnostics;
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Scrolling;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

[Collection(nameof(Alone))]
public sealed class DynamicScrollTests : IDisposable
{
    private readonly World _world = new();
    private readonly DataListContext _list = new();

    public DynamicScrollTests()
    {
        GameSession.enableUnitTests();
        Model.instance.registerContext("list", _list);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void rowsGoRoundAsTheListMoves()
    {
        fill(20);
        var view = make();
        // Five rows of 200 fill the height of 1000, and three are in reserve. The content is as
        // long as the rows reach, 8 x 200 = 1600, not the 4000 of all twenty items.
        Assert.Equal(8, view.items.Count);
        Assert.Equal("0@0 1@200 2@400 3@600 4@800 5@1000 6@1200 7@1400", shown(view));
        Assert.Equal(1600, length(view));
        scroll(view, 400);
        // Item 0 has left the view, so its row now serves item 8 at 1600 and the content grows to
        // 1800. Going back moves the row to the top again, but the length stays.
        Assert.Equal("1@200 2@400 3@600 4@800 5@1000 6@1200 7@1400 8@1600", shown(view));
        Assert.Equal(1800, length(view));
        scroll(view, 190);
        Assert.Equal("0@0 1@200 2@400 3@600 4@800 5@1000 6@1200 7@1400", shown(view));
        Assert.Equal(1800, length(view));
    }

    [Theory]
    [InlineData(0, "", 1000)]
    [InlineData(3, "0@0 1@200 2@400", 1000)]
    public void shortListsLeavePlacesEmpty(int count, string expected, float contentLength)
    {
        // The eight rows exist even for an empty list, but those without an item are inactive and
        // left out by shown. Three rows need 600, and the content still keeps the 1000 of the
        // viewport.
        fill(count);
        var view = make();
        Assert.Equal((8, expected, contentLength), (view.items.Count, shown(view), length(view)));
    }

    [Fact]
    public void itemsComeAndGoWhileItIsOpen()
    {
        fill(3);
        var view = make();
        _list.Remove(_list[1]);
        frames(2);
        Assert.Equal("0@0 2@200", shown(view));
        _list.Add(item(9));
        frames(2);
        Assert.Equal("0@0 2@200 9@400", shown(view));
        view.sceneObject.destroy();
        // The view is gone, so these changes must pass without an exception.
        _list.Add(item(10));
        _list.Remove(_list[0]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void anotherBeginningReplacesTheRows(int framesBetween)
    {
        fill(20);
        var view = make();
        scroll(view, 900);
        var (completed, template) =
            ("", Resources.parseTemplate("""<object rect="center 300x200"><DynamicScrollViewItem/><Label/></object>""", "row")!);
        begin("former");
        frames(framesBetween);
        // Forgets a former beginning that has completed. With no frames between, the former must
        // not complete later either, or the text would be "formerlatter".
        completed = "";
        begin("latter");
        frames(2);
        Assert.Equal("latter", completed);
        // The new rows have empty labels, so just their places are left. They begin at the top
        // again although the view had been scrolled by 900.
        Assert.Equal("@0 @200 @400 @600 @800 @1000 @1200 @1400", shown(view));
        Assert.Equal(1600, length(view));
        // Rows of the former beginning that were left under the content would make this count too
        // high.
        Assert.Equal(view.items.Count, view.get<ScrollView>()!.content!.sceneObject.getAllInChildren<DynamicScrollViewItem>().Count());

        void begin(string name) => view.init(
            200, 0, 0, new Dictionary<string, SceneObject> { ["Row"] = template },
            static (_, slot) => slot.sceneObject!.get<Label>()!.text = "", () => completed += name, () => 20, false);
    }

    /// <summary>As when the system's font for a message comes after the message.</summary>
    [Fact]
    public void rowsFollowTheirContentsAlsoLater()
    {
        fill(20);
        var view = make(row: "content='#Words' calculateSizeDynamically='true'");
        // The first row grows by 60, so the others move down by 60 and the content becomes 260 + 7
        // x 200 = 1660.
        resize(view, 0, 260);
        frames(1);
        Assert.Equal("0@0 1@260 2@460 3@660 4@860 5@1060 6@1260 7@1460", shown(view));
        Assert.Equal(1660, length(view));
        resize(view, 0, 200);
        scroll(view, 410);
        Assert.StartsWith("1@200 2@400", shown(view));
        // Passed by as a short one, the first comes back as a long one.
        resize(view, 7, 260);
        // The row resized last now serves item 0. Its present height of 260 has to decide where
        // item 1 begins, not the 200 from when item 0 was last seen.
        scroll(view, 190);
        Assert.StartsWith("0@0 1@260 2@460", shown(view));
    }

    [Fact]
    public void filterOrderAndReverseWorkOnACopy()
    {
        fill(4);
        var view = make("orderBy='number' sortAsc='false' reverseList='true'");
        // Descending order gives 3 2 1 0, and reversing turns that into 0 1 2 3.
        Assert.Equal("0@0 1@200 2@400 3@600", shown(view));
        Assert.Equal(0, _list[0]["number"]);
    }

    [Fact]
    public void fiveThousandRowsScrollSmoothly()
    {
        fill(5000);
        var view = make();
        // The row objects themselves are compared at the end, so a row that was replaced instead
        // of reused would be noticed.
        var rows = view.items.ToHashSet();
        var content = view.get<ScrollView>()!.content!;
        var times = new List<double>();
        for (var i = 1; i <= 600; i++)
        {
            content.anchoredPosition = new Vector2(content.anchoredPosition.X, i * 150);
            var start = Stopwatch.GetTimestamp();
            _world.frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Assert.Equal(rows, view.items.ToHashSet());
        // The last position is 600 x 150 = 90000, and at 200 a row item 449 ends exactly there.
        Assert.Contains("449@", shown(view));
        // The median: a busy machine stops now and then.
        Assert.InRange(times.Order().ElementAt(300), 0, 4);
    }

    private void fill(int count) => _list.AddRange(Enumerable.Range(0, count).Select(item), false);

    private static DataContext item(int number) => new() { ["number"] = number };

    /// <summary>
    /// Child 0 is the Words object, from which a row with content='#Words' takes its height.
    /// </summary>
    private static void resize(DynamicScrollView view, int row, float height) =>
        view.items.ElementAt(row).sceneObject!.transform.child(0).setSize(1, height);

    /// <summary>
    /// The row template lies under an inactive object, so it isn't shown itself. Settings are
    /// written with single quotes, which are all turned into double ones at the end.
    /// </summary>
    private DynamicScrollView make(string settings = "", string row = "calculateSizeDynamically='false'")
    {
        var text = $"""
            <object rect="center 300x1000">
              <ScrollView content="#Content" viewport="." limits="None"/>
              <DynamicScrollViewVertical/>
              <object name="Content" rect="stretch-top 0x10"><BindDynamicScrollList key="list" itemSize="200" itemTemplate="#Row" {settings}/></object>
              <object name="Templates" active="false" rect="center">
                <object name="Row" rect="center 300x200"><DynamicScrollViewItem {row}/><Label/><BindText2Optimized key="number"/><object name="Words" rect="top 300x200"/></object>
              </object>
            </object>
            """.Replace('\'', '"');
        var view = Resources.parseTemplate(text, "test")!.copy(new SceneObject("Canvas").add<Canvas>().transform).get<DynamicScrollView>()!;
        frames(2);
        return view;
    }

    /// <summary>
    /// A positive Y moves the content up, so the distance is how much of it lies above the
    /// viewport.
    /// </summary>
    private void scroll(DynamicScrollView view, float distance)
    {
        var content = view.get<ScrollView>()!.content!;
        content.anchoredPosition = content.anchoredPosition with { Y = distance };
        frames(3);
    }

    private static float length(DynamicScrollView view) => view.get<ScrollView>()!.content!.rect.height;

    /// <summary>
    /// Places are negative below the top, hence the minus sign. The rows come in the order of
    /// view.items, so that order is checked as well.
    /// </summary>
    private static string shown(DynamicScrollView view) => string.Join(' ', view.items.Where(static x => x.isActive)
        .Select(static x => $"{x.sceneObject!.get<Label>()!.text}@{MathF.Round(-x.anchoredPosition.Y)}"));

    private void frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.frame();
    }
}
