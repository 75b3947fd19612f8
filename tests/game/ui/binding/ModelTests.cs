using Velmora.Engine;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class ModelTests : IDisposable
{
    private readonly World _world = new();
    private readonly Model _model = new();

    public void Dispose() => _world.Dispose();

    private static DataContext context(params (string name, object? value)[] values)
    {
        var made = new DataContext();
        foreach (var (name, value) in values)
            made[name] = value;
        return made;
    }

    [Fact]
    public void every_store_reaches_the_listeners_of_exactly_its_path_at_once()
    {
        var nested = context(("floatValue", 1.1f), ("intValue", 1));
        var seen = new List<object?>();
        var handle = _model.registerListener("nested.floatValue", seen.Add);
        _model.registerContext("nested", nested);
        nested["intValue"] = 2;
        nested["floatValue"] = 2f;
        nested["floatValue"] = 2f;
        handle.Dispose();
        handle.Dispose();
        nested["floatValue"] = 3f;
        Assert.Equal([1.1f, 2f, 2f], seen);
        Assert.Equal(2, _model.getValue<int>("nested.intValue"));
    }

    [Fact]
    public void listeners_may_come_and_go_while_they_are_told()
    {
        var root = _model.getRootContext();
        var calls = "";
        IDisposable? second = null;
        _model.registerListener("v", _ =>
        {
            calls += "a";
            second!.Dispose();
            _model.registerListener("v", _ => calls += "c");
        });
        second = _model.registerListener("v", _ => calls += "b");
        root["v"] = 1;
        Assert.Equal("ab", calls);
        calls = "";
        root["v"] = 1;
        Assert.Equal("ac", calls);
    }

    [Fact]
    public void paths_follow_the_tree_also_when_they_were_read_before()
    {
        var outer = context();
        var inner = context(("x", 1));
        outer.registerContext("inner", inner);
        Assert.Equal("inner", inner.path);
        _model.registerContext("outer", outer);
        Assert.Equal("outer.inner", inner.path);
        Assert.Same(inner, _model.getContext("outer.inner"));
        Assert.Null(_model.getContext(""));
        Assert.True(_model.tryToGetValue<object>("outer.missing", out _));
        Assert.False(_model.tryToGetValue<object>("nobody.missing", out _));

        var replaced = 0;
        outer.unregistered += () => replaced++;
        var listened = 0;
        _model.registerContextListener("outer", () => listened++);
        _model.registerContext("outer", context());
        Assert.Equal((1, 2), (replaced, listened));
    }

    [Fact]
    public void wrong_types_are_errors_that_name_path_and_types()
    {
        _model.registerContext("shop", context(("count", 5), ("buy", (Action)(() => { }))));
        Assert.Contains("\"shop.count\" holds a Int32, not a Single",
            Assert.Throws<InvalidCastException>(() => _model.getValue<float>("shop.count")).Message);
        Assert.Throws<InvalidCastException>(() => _model.getValue<int>("shop.missing"));
        Assert.Null(_model.getValue<string>("shop.missing"));
        Assert.Throws<InvalidCastException>(() => _model.runCommand("shop.count"));
        Assert.Throws<InvalidCastException>(() => _model.runCommand("shop.buy", 1));
        _model.runCommand("shop.buy");
        _model.runCommand("shop.nothing");
    }

    [Fact]
    public void lists_keep_count_and_tell_what_changed_in_order()
    {
        var items = Enumerable.Range(0, 4).Select(n => context(("n", n))).ToArray();
        var list = new DataListContext(items);
        _model.registerContext("list", list);
        Assert.Equal((4, false), (_model.getValue<int>("list.Count"), _model.getValue<bool>("list.isEmpty")));
        Assert.Equal(2, _model.getValue<int>(items[2].path + ".n"));

        var seen = new List<string>();
        items[2].unregistered += () => seen.Add("gone");
        _model.registerContextListener("list", () => seen.Add(list.ActionType + "/" + list.Count));
        list.onItemRemoved += _ => seen.Add("removed");
        list.onItemAdded += _ => seen.Add("added");
        list.onItemsAdded += _ => seen.Add("range");
        list.Remove(items[2]);
        list.Insert(0, items[2]);
        list.AddRange([context()], true);
        list.AddRange([context()], false);
        list.Clear();
        Assert.Equal(["Remove/3", "removed", "gone", "Add/4", "added", "range", "Add/5", "range", "Update/6", "Update/0", "gone"], seen);
        Assert.True(_model.getValue<bool>("list.isEmpty"));
    }

    [Fact]
    public void a_store_that_fifty_views_show_allocates_nothing()
    {
        var wallet = new Wallet();
        _model.registerContext("wallet", wallet);
        var sum = 0;
        for (var i = 0; i < 50; i++)
            _model.registerListener("wallet.coins", value => sum += (int)value!);
        wallet.coins = 1;
        Assert.Equal(0, Memory.takenBy(() =>
        {
            sum = 0;
            for (var i = 0; i < 100; i++)
                wallet.coins = i;
        }));
        Assert.Equal(50 * 4950, sum);
    }

    private sealed class Wallet : DataContext
    {
        public int coins { get => getValue<int>(); set => setValue(value); }
    }

    [Theory]
    [InlineData("(!var1 & (var2 | var3) | var4) & (var5 | !var6)", true)]
    [InlineData("var1 & var2", false)]
    [InlineData("var1 & (var1 | var2)", false)]
    [InlineData("(var1 | var2) & (var3 | var4)", true)]
    [InlineData("var3", true)]
    [InlineData("var6", false)]
    [InlineData("var1 & var2 | var3", false)]
    [InlineData("!var2 & var1", true)]
    [InlineData("(!var2) & var1", false)]
    public void conditions(string expression, bool expected)
    {
        var flags = new Dictionary<string, bool>
        {
            ["var1"] = false,
            ["var2"] = true,
            ["var3"] = true,
            ["var4"] = false,
            ["var5"] = false,
            ["var6"] = false,
        };
        Assert.Equal(expected, Utills.BooleanExpressionEvaluator.evaluateExpression(name => flags[name], expression));
    }

    [Theory]
    [InlineData("")]
    [InlineData("var1 & !var2")]
    [InlineData("var1)")]
    public void faulty_conditions_say_so(string expression) =>
        Assert.Throws<InvalidOperationException>(() => Utills.BooleanExpressionEvaluator.evaluateExpression(static _ => true, expression));
}
