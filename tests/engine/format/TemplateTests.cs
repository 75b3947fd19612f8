/*
 * Checks the XML templates from which scenes and data are made: how values, rectangles, references
 * and events are read, how templates nest and are copied, and what is logged when a file is wrong.
 * The tests write files through the fixture, then load a template or let show load and copy it,
 * and compare the objects with the text. Everything carries one field for each kind of value and a
 * few methods for events to call; the log must stay empty unless a mistake is being tested.
 */
using System.Diagnostics;
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Format;

[Collection(nameof(Alone))]
public sealed class TemplateTests : IDisposable
{
    public enum Mood { Calm, Merry }

    public sealed class Pair
    {
        [Field] public string key = "";
        [Field] public SceneObject? target;
    }

    /// <summary>
    /// Abstract, so a list entry has to name the class it wants: as its element name or in a type
    /// attribute.
    /// </summary>
    public abstract class Reward
    {
        [Field] public int count = 1;
    }

    public sealed class CoinReward : Reward;

    public sealed class BoosterReward : Reward
    {
        [Field] public string booster = "";
    }

    public abstract class Base : Component
    {
        /// <summary>
        /// Private, in a base class and with an underscore, yet a file sets it as speed. Its
        /// default of 2 differs from the 3.5 in the test, so a value that isn't read is noticed.
        /// </summary>
        [Field] private float _speed = 2;
        public float speed => _speed;
    }

    public sealed class Everything : Base
    {
        [Field] private readonly SceneEvent _click = new();
        [Field] public bool flag;
        [Field] public int whole;
        [Field] public string text = "";
        [Field] public Mood mood { get; set; }
        [Field] public Color color;
        [Field] public Vector3 place;
        [Field] public Rect area;
        [Field] public Curve? curve;
        [Field] public List<int> numbers = [];
        [Field] public string[] words = [];
        [Field] public Dictionary<Mood, string> names = [];
        [Field] public List<Pair> pairs = [];
        [Field] public List<Reward> rewards = [];
        [Field] public Settings? settings;
        [Field] public Everything? friend;
        [Field] public SceneObject? template;
        [Field] public SceneEvent<bool> changed { get; } = new();
        /// <summary>
        /// Has no Field attribute, so a copy starts with an empty list whatever the template holds.
        /// </summary>
        public List<string> untouched = [];
        public SceneEvent click => _click;
        public string said = "";

        public void say(string what) => said += what;
        public void sayNothing() => said += "-";
        public void setFlag(bool value) => flag = value;
    }

    public sealed class Settings : DataAsset
    {
        [Field] public float MinTime;
        [Field] private List<string> _strings = [];
        /// <summary>
        /// Counts the calls of onLoaded, to show that a shared asset is loaded once.
        /// </summary>
        public int loaded;
        public List<string> strings => _strings;
        protected override void onLoaded() => loaded++;
    }

    private readonly AssetFolderFixture _assets = new();

    public void Dispose() => _assets.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void a_template_that_is_made_gently_is_whole_also_for_who_needs_it_meanwhile(bool isNeededAtOnce)
    {
        _assets.write("Inner", "<object name='Inner'><object name='Leaf'/></object>");
        _assets.write("Outer", "<object name='Outer'><use template='Inner'/><use template='Inner' name='Second'/></object>");
        var making = Resources.loadGently("Outer");
        // Asks for the template while it is still being made gently. Both ways must end in the
        // same object, neither a second one nor one that is destroyed later.
        var needed = isNeededAtOnce ? Resources.load<SceneObject>("Outer") : null;
        // Bounded, so a load that never ends fails at the next assertion and doesn't hang.
        for (var i = 0; i < 100 && !making.IsCompleted; i++)
            _assets.run();
        Assert.True(making.IsCompletedSuccessfully);
        var outer = Resources.load<SceneObject>("Outer")!;
        Assert.True(needed == null || needed == outer);
        Assert.False(outer.isDestroyed);
        // Inner is used twice, the second time under another name, and each use must have its own
        // Leaf.
        Assert.Equal("Leaf Leaf", $"{outer.child("Inner")!.child("Leaf")?.name} {outer.child("Second")!.child("Leaf")?.name}");
        Assert.Empty(_assets.log);
    }

    [Fact]
    public void a_live_game_makes_no_templates_in_frames_that_are_long_already_but_goes_on_with_them()
    {
        using var live = new AssetFolderFixture(isLive: true);
        for (var i = 0; i < 8; i++)
            live.write("Leaf" + i, "<object name='Leaf'/>");
        var leaves = string.Concat(Enumerable.Range(0, 8).Select(static i => $"<use template='Leaf{i}'/>"));
        live.write("Tree", $"<object name='Tree'>{leaves}</object>");
        var making = Resources.loadGently("Tree");
        // Makes each frame last at least 12 ms, so there is no time to spare in any of them.
        live.world.onPhase(FramePhase.Frame, static () => Thread.Sleep(12));
        var frames = 0;
        for (; frames < 200 && !making.IsCompleted; frames++)
            live.run();
        // One of them in every other frame.
        Assert.InRange(frames, 16, 199);
    }

    [Fact]
    public void every_kind_of_value_can_be_written()
    {
        _assets.write("Data/My settings", "<Settings MinTime=\"0.5\" strings=\"a b; c\"/>");
        _assets.write("Prefabs/Coin", "<object name=\"Coin\"/>");
        // Lists are written either in an attribute with semicolons between the values or as an
        // element with items. An item holds its value as text or in an attribute, and dictionary
        // items add a key.
        var root = _assets.show("""
            <object name="Root" tag="T" position="1 2 3" scale="2">
              <Everything speed="3.5" flag="true" whole="-7" text="Hi &amp; bye" mood="Merry" color="#FF0000" place="1,2" area="1 2 3 4"
                          curve="0 0; 1 2" numbers="1; 2; 3" settings="Data/My settings" template="Prefabs/Coin" friend="#Other">
                <words><item>one</item><item value="two"/></words>
                <names><item key="Calm" value="calm"/><item key="Merry" value="merry"/></names>
                <pairs><item key="a" target="#Other"/><item key="b" target="."/></pairs>
                <rewards><CoinReward count="5"/><item type="BoosterReward" booster="Hammer"/></rewards>
              </Everything>
              <object name="Other" active="false"><Everything enabled="false"/></object>
            </object>
            """);
        Assert.Empty(_assets.log);
        Assert.EndsWith("Root(Clone)", root.name);
        Assert.Equal(new Vector3(1, 2, 3), root.transform.position);
        var all = root.get<Everything>()!;
        Assert.Equal((3.5f, true, -7, "Hi & bye", Mood.Merry, new Color(1, 0, 0)),
            (all.speed, all.flag, all.whole, all.text, all.mood, all.color));
        // Two numbers are enough for a vector, with z left at 0. The curve has the points (0, 0)
        // and (1, 2), so it gives 2 at 1.
        Assert.Equal((new Vector3(1, 2, 0), new Rect(1, 2, 3, 4), 2f), (all.place, all.area, all.curve!.evaluate(1)));
        Assert.Equal([1, 2, 3], all.numbers);
        Assert.Equal(["one", "two"], all.words);
        Assert.Equal("merry", all.names[Mood.Merry]);
        var other = root.child("Other")!;
        // "#Other" finds an object by its name, and "." is the object on which the component sits.
        Assert.Equal([other, root], all.pairs.Select(x => x.target));
        Assert.Equal((5, "Hammer"), (((CoinReward)all.rewards[0]).count, ((BoosterReward)all.rewards[1]).booster));
        // Values are split at semicolons and not at blanks, so "a b; c" has "c" as its second
        // entry.
        Assert.Equal((0.5f, 1, "c"), (all.settings!.MinTime, all.settings.loaded, all.settings.strings[1]));
        Assert.Same(Resources.load<Settings>("Data/My settings"), all.settings);
        Assert.Same(Resources.load<SceneObject>("Prefabs/Coin"), all.template);
        // The reference names an object, but the field wants a component, so it gets the one of
        // that type on the object.
        Assert.Same(other.get<Everything>(), all.friend);
        Assert.False(all.friend!.enabled);
        Assert.Null(Resources.load<SceneObject>("Prefabs/Nothing"));
        // A path that leads out of the folder gives null, like one that doesn't exist.
        Assert.Null(Resources.load("../../secret"));
    }

    /// <summary>
    /// The parent is 2000 by 1000 around (0, 0), so its edges lie at 1000 and 500. "top 700x90
    /// 0,-36" has its centre at 500 - 36 - 45 = 419. "stretch 10 20 30 40" takes margins from the
    /// left, top, right and bottom: the width is 2000 - 10 - 30 = 1960 and the centre (-10, 10).
    /// For "stretch-bottom" the first number is a margin on both sides, so 100 leaves 1800, and the
    /// centre is at -500 + 5 + 25 = -470.
    /// </summary>
    [Theory]
    [InlineData("center 860x600", 0, 0, 860, 600)]
    [InlineData("top 700x90 0,-36", 0, 419, 700, 90)]
    [InlineData("stretch", 0, 0, 2000, 1000)]
    [InlineData("stretch 10 20 30 40", -10, 10, 1960, 940)]
    [InlineData("stretch-bottom 100x50 0,5", 0, -470, 1800, 50)]
    [InlineData("bottom-right 10x20", 995, -490, 10, 20)]
    public void a_rectangle_is_one_line(string rect, float x, float y, float width, float height)
    {
        var root = _assets.show($"""<object rect="center 2000x1000"><object name="Panel" rect="{rect}"/></object>""");
        var place = root.child("Panel")!.transform.worldRect;
        Assert.Equal((new Vector2(x, y), new Vector2(width, height)), (place.center, place.size));
        Assert.Empty(_assets.log);
    }

    [Fact]
    public void without_a_size_things_are_as_large_as_they_were_made()
    {
        // The use below gives only an edge and an offset, so the size of 300 by 80 has to come
        // from the template.
        _assets.write("Row", """<object rect="center 300x80"/>""");
        // Only the index tells the size of Logo; the object takes 640 by 200 from it as its
        // rectangle names none.
        Sprites.use(new PictureIndex([new PictureInfo { path = "Logo", width = 640, height = 200 }]), null);
        var root = _assets.show("""<object rect="center 2000x1000"><use template="Row" name="Row" rect="top 0,-5"/><object name="Logo" rect="top"><Image sprite="Logo"/></object></object>""");
        Assert.Equal(new Vector2(300, 80), root.child("Row")!.transform.rect.size);
        Assert.Equal(new Vector2(640, 200), root.child("Logo")!.transform.rect.size);
    }

    [Fact]
    public void a_screen_takes_a_part_from_each_folder()
    {
        _assets.write("Fair/Zebra/Stand", """<object name="Zebra"/>""");
        _assets.write("Fair/Ape/Stand", """<object name="Ape"/>""");
        // Lion is the template of Ape under another name and with a place of its own; Ape itself
        // stays without a place.
        _assets.write("Fair/Lion/Stand", """<use template="Fair/Ape/Stand" name="Lion" place="2"/>""");
        _assets.write("Fair/Emu/Stand", """<object name="Emu" place="10"/>""");
        _assets.write("Fair/Empty/Other", """<object name="Other"/>""");
        // The star stands for one folder name. Folders without a Stand, such as Empty, are passed
        // over, and what is written inside the use is added to each part.
        var fair = _assets.show("""<object><use template="Fair/*/Stand"><TemplateTests.Everything text="open"/></use><use template="Faire/*/Stand"/></object>""");
        var stands = Enumerable.Range(0, fair.transform.childCount).Select(i => fair.transform.child(i).sceneObject).ToList();
        // Parts with a place come first, compared as numbers, so 2 is before 10; those without one
        // follow by name.
        Assert.Equal(["Lion", "Emu", "Ape", "Zebra"], stands.Select(static stand => stand.name));
        Assert.All(stands, static stand => Assert.Equal("open", stand.get<Everything>()!.text));
        Assert.Single(_assets.log, static line => line.EndsWith("there is no template Faire/*/Stand", StringComparison.Ordinal));
    }

    [Fact]
    public void events_are_wired_to_methods()
    {
        // A click makes four calls. Without "#" the target is a component on the same object; with
        // it, a named object, followed by a component or by a method of the object itself. The
        // event changed names its method without an argument, so the method gets the value that
        // the event is invoked with.
        var root = _assets.show("""
            <object name="Popup"><Everything/>
              <object name="Button"><Everything click="Everything.sayNothing; #Popup.Everything.say('a b'); #Popup.Everything.setFlag(true); #Veil.setActive(false)" changed="#Popup.Everything.setFlag"/></object>
              <object name="Veil"/>
            </object>
            """);
        Assert.Empty(_assets.log);
        var (popup, button) = (root.get<Everything>()!, root.child("Button")!.get<Everything>()!);
        button.click.invoke();
        Assert.Equal(("a b", "-", true, false), (popup.said, button.said, popup.flag, root.child("Veil")!.activeSelf));
        // The flag is true from the click, so false here proves that the value of the event was
        // passed on.
        button.changed.invoke(false);
        Assert.False(popup.flag);
    }

    [Fact]
    public void a_copy_takes_the_values_of_the_moment_and_shares_nothing()
    {
        _assets.write("A", """<object name="A"><Everything numbers="1" friend="#B"/><object name="B"><Everything click="#A.Everything.sayNothing"/></object></object>""");
        var template = Resources.load<SceneObject>("A")!;
        // Changed after loading, so a copy must take the list as it is now, not as the file has
        // it.
        template.get<Everything>()!.numbers.Add(2);
        template.get<Everything>()!.untouched.Add("x");
        var first = template.copy();
        var heard = 0;
        // A listener added by code belongs to this one object; a copy takes over only what is
        // wired in the file.
        first.get<Everything>()!.click.add(() => heard++);
        first.get<Everything>()!.numbers.Add(3);
        var second = first.copy().get<Everything>()!;
        second.click.invoke();
        Assert.Equal(0, heard);
        // The three lists come apart step by step: the template has 1 and 2, the first copy adds
        // 3, and the second copy starts from the first. A shared list would show the 3 in the
        // template too.
        Assert.Equal([1, 2, 3], second.numbers);
        Assert.Equal([1, 2], template.get<Everything>()!.numbers);
        Assert.Empty(second.untouched);
        // References within the copied tree point into the new copy, and so do the targets of
        // events: the click of B speaks to the second A and leaves the first silent.
        Assert.Same(second.sceneObject.child("B")!.get<Everything>(), second.friend);
        second.friend!.click.invoke();
        Assert.Equal(("-", ""), (second.said, first.get<Everything>()!.said));
        Assert.Equal("A(Clone)(Clone)", second.name);
    }

    [Fact]
    public void nested_templates_can_be_changed_inside()
    {
        _assets.write("UI/Panel",
            """<object name="Panel"><object name="Ribbon"><object name="Title"><Everything text="?"/></object></object></object>""");
        // The change finds Title at any depth below the use. Its Everything sets values on the
        // component already there, while the object Star is added as a new child.
        var root = _assets.show("""
            <object name="Popup">
              <use template="UI/Panel" name="Mine" position="3 0">
                <change name="Title"><Everything text="Shop"/><object name="Star"/></change>
              </use>
              <object name="Title"><Everything friend="#Ribbon/Title"/></object>
              <Everything friend="#Title"/>
            </object>
            """);
        Assert.Empty(_assets.log);
        var title = root.child("Mine/Ribbon/Title")!;
        Assert.Equal("Shop", title.get<Everything>()!.text);
        Assert.Single(title.components);
        Assert.NotNull(title.child("Star"));
        // Two objects are called Title. "#Ribbon/Title" picks the nested one by part of its path,
        // and "#Title" alone picks the direct child of the root.
        Assert.Same(title.get<Everything>(), root.child("Title")!.get<Everything>()!.friend);
        Assert.Same(root.child("Title"), root.get<Everything>()!.friend!.sceneObject);
    }

    [Theory]
    [InlineData("<Everything flagg='true'/>", "Everything has no field flagg; did you mean flag?")]
    [InlineData("<Everythin/>", "there is no component Everythin; did you mean Everything?")]
    [InlineData("<Everything mood='Mery'/>", "mood: \"Mery\" is no Mood; did you mean Merry?")]
    [InlineData("<Everything friend='#Botton'/>", "friend: there is no object #Botton; did you mean #Button?")]
    [InlineData("<Everything friend='#Twin'/>", "friend: #Twin can mean Root/Twin or Root/Twin; write more of the path")]
    [InlineData("<Everything friend='#Button'/>", "friend: Root/Button has no Everything")]
    [InlineData("<Everything click='Everything.sey'/>", "Everything has no public method sey; did you mean say")]
    [InlineData("<Everything click='Everything.setFlag(3)'/>", "Everything.setFlag takes a Boolean, not 3")]
    [InlineData("<Everything template='Prefabs/Con'/>", "template: there is no Prefabs/Con, or it has no SceneObject")]
    [InlineData("<object posision='1 2'/>", "an object has no posision; did you mean position?")]
    [InlineData("<use template='Prefabs/Con'/>", "there is no template Prefabs/Con; did you mean Prefabs/Coin?")]
    public void an_error_says_where_and_what_would_fit(string line, string expected)
    {
        _assets.write("Prefabs/Coin", "<object/>");
        _assets.write("X", $"<object name='Root'>\n<object name='Button'/><object name='Twin'/><object name='Twin'/>\n{line}\n</object>");
        // A mistake inside the file doesn't cost the whole template: it still loads, with exactly
        // one complaint.
        Assert.NotNull(Resources.load<SceneObject>("X"));
        Assert.StartsWith("assets/X.xml:3: " + expected, Assert.Single(_assets.log));
    }

    /// <summary>
    /// Here nothing can be made of the file: an element that isn't closed, a document type with an
    /// outside entity, an unknown root, and a template that uses itself, which must end and not go
    /// round for ever.
    /// </summary>
    [Theory]
    [InlineData("<object><object></object>")]
    [InlineData("<!DOCTYPE x [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><object name='&e;'/>")]
    [InlineData("<Nonsense/>")]
    [InlineData("<use template='X'/>")]
    public void a_broken_file_is_one_line_in_the_log(string text)
    {
        _assets.write("X", text);
        Assert.Null(Resources.load<SceneObject>("X"));
        Assert.InRange(_assets.log.Count, 1, 2);
    }

    [Fact]
    public void what_comes_later_is_found_all_the_same()
    {
        // Asked for before it exists, so a miss that was remembered would make the second load
        // fail.
        Assert.Null(Resources.load<SceneObject>("Late"));
        using var package = new AssetFolderFixture();
        package.write("Late", "<object name='Late'/>");
        // Making the second fixture also makes a second world, so the first has to be entered
        // again before the source is added to it.
        World.enter(_assets.world);
        Resources.addSource(package.files);
        Assert.NotNull(Resources.load<SceneObject>("Late"));
        // The package is disposed first, at the end of this method, so its own world is entered
        // again before that.
        World.enter(package.world);
    }

    [Fact]
    public void copies_are_quick()
    {
        // Sixty objects with the root, and 177 components, a third of them with a reference to be
        // pointed at the copy.
        var items = string.Join("", Enumerable.Range(0, 59)
            .Select(i => $"<object name='o{i}'><Everything whole='{i}' friend='.'/><Everything/><Everything/></object>"));
        _assets.write("Big", $"<object name='Big'>{items}</object>");
        var template = Resources.load<SceneObject>("Big")!;
        var best = double.MaxValue;
        for (var i = 0; i < 200; i++)
        {
            var start = Stopwatch.GetTimestamp();
            var copy = template.copy();
            // The best of 200 runs counts, so compiling, garbage collection and other work on the
            // machine don't spoil the measure.
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Destroyed each time, so the copies don't pile up in the world.
            copy.destroy();
        }
        Assert.InRange(best, 0, 2);
    }
}
