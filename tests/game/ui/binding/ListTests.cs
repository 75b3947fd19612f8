/*
 * Checks the views that make a row for each item of a list, by reading the labels of the rows in
 * child order. The constructor registers the list and adds Templates as the source of the row
 * templates that the views name. The Row template writes an item's number and letter together, so
 * "5b" is number 5 with letter b. Rows are read straight after a change, except with
 * BindListOptimized, which spreads its work over frames.
 */
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class ListTests : IDisposable
{
    /// <summary>
    /// The view sits on the object that becomes the parent of its rows, so the children of Rows are
    /// exactly what shown reads.
    /// </summary>
    private const string rows = "<object name='Rows' rect='center 100x100'>{0}</object>";

    private readonly World _world = new();
    private readonly DataListContext _list = new();
    private readonly List<string> _calls = [];

    public ListTests()
    {
        GameSession.enableUnitTests();
        Model.instance.registerContext("list", _list);
        // Lies in the root context, where the views find it by its bare name. The count in _calls
        // tells how often a view reported its rows as made.
        Model.instance.getRootContext()["made"] = () => _calls.Add("made");
        Resources.addSource(new Templates());
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Equal items keep the order of the list, also when sorting downwards: 1a stays before 1d. An
    /// unknown key sorts nothing, a filter key that the items lack hides nothing, and the same key
    /// for orderBy and thenBy leaves the list as it was.
    /// </summary>
    [Theory]
    [InlineData("", "5b 1a 9c 1d")]
    [InlineData("orderBy='number'", "1a 1d 5b 9c")]
    [InlineData("orderBy='number' sortAsc='false'", "9c 5b 1a 1d")]
    [InlineData("orderBy='number' thenBy='letter' thenAsc='false'", "1d 1a 5b 9c")]
    [InlineData("orderBy='letter'", "1a 5b 9c 1d")]
    [InlineData("orderBy='letter' thenBy='letter'", "5b 1a 9c 1d")]
    [InlineData("orderBy='number' maxItemsToShow='2'", "1a 5b")]
    [InlineData("orderBy='nothing'", "5b 1a 9c 1d")]
    [InlineData("contextFilterBy='isOdd'", "5b 1a 9c 1d")]
    public void showsItemsInTheirOrder(string settings, string expected)
    {
        _list.AddRange([item(5, "b"), item(1, "a"), item(9, "c"), item(1, "d")], false);
        Assert.Equal(expected, shown(make($"<BindList2 key='list' itemTemplate='Row' {settings}/>")));
    }

    [Fact]
    public void changesTouchOnlyTheirOwnRow()
    {
        var view = make("<BindList2 key='list' itemTemplate='Row' orderBy='number' itemsCreated='made'/>");
        // The empty list already counts as made.
        Assert.Equal(["made"], _calls);
        var (five, one, nine) = (item(5, "b"), item(1, "a"), item(9, "c"));
        _list.Add(five);
        // The row of 5b, kept to prove that adding and removing its neighbours neither replaces
        // nor destroys it.
        var row = view.transform.child(0).sceneObject;
        _list.Add(nine);
        _list.Add(one);
        Assert.Equal("1a 5b 9c", shown(view));
        _list.Remove(one);
        _list.Remove(nine);
        Assert.Same(row, view.transform.child(0).sceneObject);
        Assert.Equal((1, false), (view.transform.childCount, row.isDestroyed));
        _list.Clear();
        Assert.Equal((0, true), (view.transform.childCount, row.isDestroyed));
        view.destroy();
        // The view is destroyed, so this must not make a row or call made again.
        _list.Add(five);
        Assert.Equal(["made", "made"], _calls);
    }

    [Fact]
    public void noRowIsMissingOrDoubledWhenManyChangeAtOnce()
    {
        var view = make("<BindList2 key='list' itemTemplate='Row'/>");
        // Filled before it is registered, so the view meets two items at once and gets no notice
        // of each. The notifyAll below must then not make them a second time.
        var filled = new DataListContext();
        filled.Add(item(5, "b"));
        filled.Add(item(1, "a"));
        Model.instance.registerContext("list", filled);
        Assert.Equal("5b 1a", shown(view));
        filled.notifyAll();
        Assert.Equal("5b 1a", shown(view));
        filled.AddRange([item(9, "c"), item(2, "d")], true);
        Assert.Equal("5b 1a 9c 2d", shown(view));
        // Takes out the second and third items, 1a and 9c, in one go.
        filled.RemoveRange(filled.List.GetRange(1, 2));
        Assert.Equal("5b 2d", shown(view));
    }

    [Fact]
    public void pooledRowsComeBackWithNewValues()
    {
        _list.Add(item(5, "b"));
        var view = Resources.parseTemplate(
            """
            <object>
              <object name="Rows" rect="center 100x100"><PooledBindList key="list" pool="#Pool"/></object>
              <object name="Pool" active="false"><ObjectPool template="Row" pollSize="1"/></object>
            </object>
            """, "test")!.copy().child("Rows")!;
        var row = view.transform.child(0).sceneObject;
        // Clearing gives the row back to the pool. The next item must get that same object,
        // showing 9c and nothing of 5b.
        _list.Clear();
        _list.Add(item(9, "c"));
        Assert.Same(row, view.transform.child(0).sceneObject);
        Assert.Equal("9c", shown(view));
    }

    [Fact]
    public void typesChooseTheTemplate()
    {
        _list.AddRange([item(5, "b"), item(1, "a")], false);
        var view = make("<MultiTemplateBindList2 key='list' itemTypeKey='letter'><itemTemplates><item key='a' template='Row'/><item key='b' template='Other'/></itemTemplates></MultiTemplateBindList2>");
        // Letter b picks the Other template with its fixed text, letter a picks Row, and the order
        // is that of the list.
        Assert.Equal("other 1a", shown(view));
    }

    [Fact]
    public void aRebuiltListMakesOneRowAFrame()
    {
        _list.AddRange([item(5, "b"), item(1, "a")], false);
        var view = make("<BindListOptimized key='list' itemTemplate='Row' contextFilterBy='isOdd' instantiateComplete='made'/>");
        Assert.Equal(1, view.transform.childCount);
        _world.frame();
        // The list changes while its rows are still being made. Just the first row stands right
        // after it, and the others follow in later frames.
        _list.Add(item(2, "c"));
        Assert.Equal("5b", shown(view));
        for (var i = 0; i < 4; i++)
            _world.frame();
        Assert.Equal("5b 1a 2c", shown(view));
        // One call in spite of the change halfway: made is run when the rows are complete, not for
        // a build that was interrupted.
        Assert.Equal(["made"], _calls);
        // The filter goes on being followed after the rows are made. A false value hides the row
        // but leaves it in its place.
        _list[0]["isOdd"] = false;
        Assert.False(view.transform.child(0).sceneObject.activeSelf);
    }

    private static DataContext item(int number, string letter) => new() { ["number"] = number, ["letter"] = letter };

    private static string shown(SceneObject view) =>
        string.Join(' ', Enumerable.Range(0, view.transform.childCount)
            .Select(i => view.transform.child(i).sceneObject.get<Label>()!.text));

    /// <summary>
    /// The component is an argument of the format, not part of it, so braces inside it would be
    /// left as they are.
    /// </summary>
    private static SceneObject make(string component) => Resources.parseTemplate(string.Format(null, rows, component), "test")!.copy();

    /// <summary>
    /// Supplies the two row templates from text, so that no asset files are needed. Null means that
    /// this source doesn't have the path.
    /// </summary>
    private sealed class Templates : IAssetSource
    {
        public Stream? open(string path, string extension) => null;

        public AssetNode? describe(string path) => path switch
        {
            "Row" =>
                AssetParser.parse(
                    "<object name='Row' rect='center 100x20'><Label/><BindText2 template='{{number}}{{letter}}'/></object>", path),
            "Other" => AssetParser.parse("<object name='Other' rect='center 100x20'><Label text='other'/></object>", path),
            _ => null,
        };

        public IEnumerable<string> list(string extension) => [];
    }
}
