/*
 * Checks the views that tie a data context to components of a scene object. The constructor
 * registers the room and other contexts, and make builds an object whose views look up their keys
 * in "room". A test then writes a key, or works a control, and compares a component's property,
 * the visibility of the children In and Other, the log or the commands called. Most effects are
 * read straight after the write, as the views follow a change at once; timed and scrolling views
 * need frames of the world.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Images;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

/// <summary>
/// Tests of one xunit collection don't run side by side, which matters to the test below that
/// measures memory and time.
/// </summary>
[Collection(nameof(Alone))]
public sealed class BindViewTests : IDisposable
{
    private readonly World _world = new();
    private readonly DataContext _room = new();
    private readonly DataContext _other = new();
    private readonly List<string> _calls = [];

    public BindViewTests()
    {
        Model.instance.registerContext("room", _room);
        Model.instance.registerContext("other", _other);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Each row gives the components, the value of room.a, the property to read and its text. A key
    /// with a leading dot starts outside the room: .other.max is the 9 set below, so 3 becomes "3
    /// of 9, 3!". Single braces are ordinary text.
    /// </summary>
    [Theory]
    [InlineData("<BindText2Optimized key='a'/>", 5, "Label.text", "5")]
    [InlineData("<BindText2Optimized key='a'/>", true, "Label.text", "True")]
    [InlineData("<BindRichText2 template='{{a}} of {{.other.max}}, {{a}}!'/>", 3, "Label.text", "3 of 9, 3!")]
    [InlineData("<BindRichText2 template='plain {text}'/>", 3, "Label.text", "plain {text}")]
    [InlineData("<Button/><BindButtonInteractable2 key='a' inversed='true'/>", true, "Button.interactable", "False")]
    [InlineData("<Button/><BindButtonInteractableExpression key='!(a)'/>", false, "Button.interactable", "True")]
    [InlineData("<Slider/><BindSlider2 key='a'/>", 0.25f, "Slider.value", "0.25")]
    [InlineData("<Toggle/><BindToggle2 key='a'/>", true, "Toggle.isOn", "True")]
    [InlineData("<CanvasGroup/><BindGroupAlpha key='a'/>", 0.5f, "CanvasGroup.alpha", "0.5")]
    [InlineData("<Image/><BindImageFillAmount key='a'/>", 0.5f, "Image.fillAmount", "0.5")]
    [InlineData("<Image/><BindImageEnable2 key='a'/>", false, "Image.enabled", "False")]
    [InlineData("<Canvas/><BindSortingOrder key='a'/>", 7, "Canvas.sortingOrder", "7")]
    public void showsAValue(string components, object value, string member, string expected)
    {
        _other["max"] = 9;
        _room["a"] = value;
        var early = make(components);
        Assert.Equal(expected, read(early, member));

        // Here the value is written once more after the view was made, and an equal value must
        // leave the same result.
        var late = make(components);
        _room["a"] = value;
        Assert.Equal(expected, read(late, member));
    }

    [Fact]
    public void aMissingValueLeavesTheTextOfTheScreen()
    {
        // With neither a value nor a text of its own, the label names the missing key:
        // BindText2Optimized as it was written, BindText2 with its context in front.
        Assert.Equal("binding error : a", read(make("<BindText2Optimized key='a'/>"), "Label.text"));
        Assert.Equal("binding error : room.a", read(make("<BindText2 template='{{a}}'/>"), "Label.text"));
        // This label has a text from the start. The view has to remember it before writing "Attic"
        // over it, since null brings it back.
        var titled = make("<BindText2Optimized key='a'/>", "text='Room'");
        _room["a"] = "Attic";
        _room["a"] = null;
        Assert.Equal("Room", read(titled, "Label.text"));
    }

    [Fact]
    public void aWrongTypeNamesPathTypesAndView()
    {
        make("<BindVisible2 key='a'/>");
        // The assignment itself throws, because views are told within it. A wrong type so shows up
        // at the code that wrote it.
        var error = Assert.Throws<InvalidCastException>(() => _room["a"] = 5);
        Assert.Equal("\"room.a\" holds a Int32, not a Boolean, as BindVisible2 on Thing needs", error.Message);
    }

    [Fact]
    public void aViewTellsWhatItFollows()
    {
        (_room["a"], _room["b"]) = (true, false);
        var view = make("<BindVisibleExpression key='a &amp; b'/>").get<BindView>()!;
        List<string> lines = [];
        // Listening begins after the view is made, so the comparison covers what logValues writes:
        // a line for each key, then the result of the expression.
        _world.log.onLogged += (message, _, _) => lines.Add(message);
        view.logValues();
        Assert.Equal(["key:room.a value:True", "key:room.b value:False", "a & b:False"], lines);
    }

    [Fact]
    public void aViewPointedElsewhereForgetsItsOldContext()
    {
        _room["a"] = "old";
        _other["a"] = "new";
        var thing = make("<BindRichText2 template='{{a}}'/>");
        thing.reInitViews("other");
        Assert.Equal("new", read(thing, "Label.text"));
        // A view that still listened to the room would now write "older" over the text from its
        // new context.
        _room["a"] = "older";
        Assert.Equal("new", read(thing, "Label.text"));
        // Fetched before the object is destroyed, so that the last check can tell whether the view
        // goes on writing.
        var label = thing.get<Label>()!;
        thing.destroy();
        _other["a"] = "gone";
        Assert.Equal("new", label.text);
    }

    [Fact]
    public void aViewThatIsNeverShownEndsWithItsObjectToo()
    {
        _room["a"] = "old";
        // The parent is inactive throughout, so the row is never shown. Its views are started by
        // initViews, and letting go of the context can't depend on the row having been shown and
        // hidden.
        var closed = new SceneObject("Closed", active: false);
        var template = Resources.parseTemplate("<object name='Row'><Label/><BindRichText2 template='{{a}}'/></object>", "test")!;
        var row = template.copyInto(closed.transform, "room");
        row.initViews();
        var label = row.get<Label>()!;
        _room["a"] = "new";
        Assert.Equal("new", label.text);
        closed.destroy();
        _room["a"] = "gone";
        Assert.Equal("new", label.text);
    }

    [Fact]
    public void anElementThatGoesLeavesThePlaceToTheOneThatHasTakenIt()
    {
        var first = make("<BindGetPosition key='getPosition'/>");
        var second = make("<BindGetPosition key='getPosition'/>");
        // The second view has by now put its function in place of the first one's. On its end a
        // view may therefore clear the key just when the entry is still its own.
        var last = _room["getPosition"];
        first.destroy();
        Assert.Same(last, _room["getPosition"]);
        second.destroy();
        Assert.NotSame(last, _room["getPosition"]);
    }

    /// <summary>
    /// The expected text has a character for In and one for Other, 1 meaning active. Tabs count
    /// from zero, so 1 opens Other, while 2 opens nothing and is logged. Where two enum items carry
    /// the same value, the first wins. In the second row b is never set and counts as false, so !b
    /// holds.
    /// </summary>
    [Theory]
    [InlineData("<BindVisible2 key='a' target='#In'/>", true, "1")]
    [InlineData("<BindVisibleExpression key='a &amp; (!b)' target='#In'/>", true, "1")]
    [InlineData("<BindTabs2 key='a' tabs='#In; #Other'/>", 1, "01")]
    [InlineData("<BindTabs2 key='a' tabs='#In; #Other'/>", 2, "00", "[BindTabs2] binding error. Incorrect index 2")]
    [InlineData("<BindStates key='a'><states><item state='4' view='#In'/><item state='5' view='#Other'/></states></BindStates>", 5, "01")]
    [InlineData("<BindStates key='a'><states><item state='4' view='#In'/><item state='5' view='#Other'/></states></BindStates>", 6, "00",
        "[BindStates] binding error. Unable to find state 6")]
    [InlineData("<BindEnumToObject key='a'><objects><item enumValue='1' view='#In'/><item enumValue='1' view='#Other'/></objects></BindEnumToObject>", 1, "10")]
    [InlineData("<BindRoomRating key='a' stars='#In; #Other'/>", 1, "10")]
    public void showsWhatBelongsToAState(string component, object value, string shown, string? error = null)
    {
        var log = new List<string>();
        // The handler is in place before the view is made, so a complaint about the value that is
        // still missing would fail the test as well.
        _world.log.handler = new LogList(log);
        var thing = make(component);
        _room["a"] = value;
        // Cut to the length of the expected text, so "1" asks about In alone.
        Assert.Equal(shown,
            string.Concat(new[] { "In", "Other" }.Select(name => thing.child(name)!.activeSelf ? '1' : '0'))[..shown.Length]);
        Assert.Equal(error == null ? [] : [error], log);
    }

    [Fact]
    public void controlsWriteBackAndRunCommands()
    {
        _room["text"] = "Attic";
        _room["isOn"] = false;
        // Commands come in two shapes: done takes nothing, said is given the control's new value.
        _room["done"] = () => _calls.Add("done");
        _room["said"] = (object? value) => _calls.Add("said " + value);
        var field = make("<TextField/><BindInputField2 key='text' changeValueCommand='said'/>").get<TextField>()!;
        field.text = "Cellar";
        var toggle = make("<Toggle/><BindToggle2 key='isOn' actionKey='said' actionKeyTrue='done'/>").get<Toggle>()!;
        toggle.isOn = true;
        make("<Button/><BindButtonClick2 commandName='done'/>").get<Button>()!.click.invoke();
        make("<Slider/><BindSliderCallbackAction valueChangedActionKey='said'/>");
        _world.frame();
        _world.find<Slider>()!.value = 0.5f;
        // In order: the field says Cellar, the toggle says True and then runs its own done, the
        // button runs done again, and the slider says 0.5. The initial values are not reported.
        Assert.Equal(["said Cellar", "said True", "done", "done", "said 0.5"], _calls);
        Assert.Equal(("Cellar", true), (_room["text"], _room["isOn"]));
    }

    [Fact]
    public void eventsAreHeardOnceAndOnlyWhileTheyAreBound()
    {
        SceneEvent first = new(), second = new();
        _room["show"] = first;
        var thing = make("<BindTemporaryVisible show='show' timeToShow='0.5' target='#In'/>");
        var shown = thing.child("In")!;
        // Hidden by hand, so that a reaction to the replaced event would be seen.
        shown.setActive(false);
        _room["show"] = second;
        first.invoke();
        Assert.False(shown.activeSelf);
        second.invoke();
        Assert.True(shown.activeSelf);
        // Forty frames outlast the half second of timeToShow.
        for (var i = 0; i < 40; i++)
            _world.frame();
        Assert.False(shown.activeSelf);
    }

    /// <summary>The doors of the rooms are scrolled so, and the player may close them at once.</summary>
    [Fact]
    public void aListThatIsHiddenBeforeItHasScrolledDoesSoWhenItIsShownAgain()
    {
        var rows = string.Concat(Enumerable.Range(0, 8).Select(static i => $"<object name='Row{i}' rect='center 100x100'/>"));
        var window = make($"""
            <ScrollView content='#Rows' viewport='.' horizontal='true' vertical='false'/>
            <object name='Rows' rect='left 10x100'>
              <HorizontalGroup/><SizeFitter horizontal='Preferred'/>
              <BindScrollIndexPosition key='index' scrollRect='#Thing' viewport='#Thing' content='.'/>{rows}
            </object>
            """);
        _world.frame();
        _room["index"] = 4;
        // Hidden twice, with a frame passing each time, so the pending scroll must survive more
        // than one interruption.
        for (var i = 0; i < 2; i++)
        {
            window.setActive(false);
            _world.frame();
            window.setActive(true);
        }
        for (var i = 0; i < 3; i++)
            _world.frame();
        // Row 4 begins after four rows of 100 each, so the content has to move 400 to the left.
        Assert.Equal(-400, window.child("Rows")!.transform.anchoredPosition.X, 1f);
    }

    [Fact]
    public void theLatestAvatarWins()
    {
        var image = make("<Image/><BindAvatar key='avatar'/>").get<Image>()!;
        Avatar slow = new(), quick = new();
        _room["avatar"] = slow;
        _room["avatar"] = quick;
        // The newer provider answers first. The older one's callback can still be called
        // afterwards, and the view must ignore what it brings.
        quick.deliver!(quick.picture);
        slow.deliver!(slow.picture);
        Assert.Same(quick.picture, image.sprite);
    }

    [Fact]
    public void giftsFillTheirPlaces()
    {
        var thing = make("<BindGiftIcons key='gifts' bindIcons='#In; #Other'/>");
        Assert.False(thing.child("In")!.activeSelf);
        // One gift for two places: the first is shown, the second stays hidden.
        _room["gifts"] = new List<GiftIconData> { new(true, -1) };
        Assert.Equal((true, false), (thing.child("In")!.activeSelf, thing.child("Other")!.activeSelf));
    }

    [Fact]
    public void elementsTellWhereTheyAre()
    {
        var thing = make("<BindGetRect key='getTransform'/><BindGetPosition key='getPosition'/>");
        // The views have already put their functions into the old room. When another context takes
        // its name, they must put them there as well.
        var anew = new DataContext();
        Model.instance.registerContext("room", anew);
        Assert.Same(thing.transform, ((Func<Transform?>)anew["getTransform"]!)());
        thing.transform.position = new Vector3(1, 2, 0);
        thing.setActive(false);
        thing.setActive(true);
        Assert.Equal(new Vector3(1, 2, 0), ((Func<Vector3>)anew["getPosition"]!)());
        // The functions stay in the context after the object has gone, so they must still be
        // callable and then answer null and zero.
        thing.destroy();
        Assert.Null(((Func<Transform?>)anew["getTransform"]!)());
        Assert.Equal(Vector3.Zero, ((Func<Vector3>)anew["getPosition"]!)());
    }

    /// <summary>Small numbers and flags as texts are known to the runtime, so that nothing at all is left to make.</summary>
    [Theory]
    [InlineData("<Button/><BindButtonInteractable2 key='a'/>", true, false)]
    [InlineData("<BindText2Optimized key='a'/>", 7, 8)]
    public void fiftyViewsOfAValueCostNextToNothing(string components, object one, object other)
    {
        _room["a"] = one;
        for (var i = 0; i < 50; i++)
            make(components);
        // These changes warm up the code and its caches, so that the measured ones needn't
        // allocate. The values come in boxed already, so passing them on makes no new object
        // either.
        for (var i = 0; i < 2000; i++)
            _room["a"] = i % 2 == 0 ? one : other;
        var best = double.MaxValue;
        Assert.Equal(0, Memory.takenBy(() =>
        {
            for (var i = 0; i < 500; i++)
            {
                var start = System.Diagnostics.Stopwatch.GetTimestamp();
                _room["a"] = i % 2 == 0 ? one : other;
                // The quickest change counts, since a busy machine can only make one slower. The
                // limit of 0.05 ms for fifty views is a microsecond each.
                best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }));
        Assert.InRange(best, 0, 0.05);
    }

    /// <summary>
    /// Builds a Thing with a Label, the given components and the children In and Other that targets
    /// refer to. The views are pointed at "room" on the template, before the copy is made, so that
    /// the copy starts with its keys resolved there.
    /// </summary>
    private static SceneObject make(string components, string label = "")
    {
        var text = $"<object name='Thing' rect='center 100x100'><Label {label}/>{components}<object name='In' rect='center'><Image/></object><object name='Other' rect='center'><Image/></object></object>";
        var template = Resources.parseTemplate(text, "test")!;
        template.pointViewsAt("room");
        var thing = template.copy();
        thing.name = "Thing";
        return thing;
    }

    /// <summary>
    /// Takes "Label.text" apart and reads the property by reflection. It throws if the object has
    /// no such component. The invariant culture keeps 0.25 written with a point on every machine.
    /// </summary>
    private static string? read(SceneObject thing, string member)
    {
        var (component, name) = (member.Split('.')[0], member.Split('.')[1]);
        var found = thing.components.First(x => x.GetType().Name == component);
        return Convert.ToString(found.GetType().GetProperty(name)!.GetValue(found), System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Keeps the callback instead of answering, so that the test chooses when each picture comes.
    /// Until a view has asked, deliver is null and calling it fails the test.
    /// </summary>
    private sealed class Avatar : IAvatarProvider
    {
        public Sprite picture { get; } = new(new Texture(1, 1));

        public Action<Sprite>? deliver { get; private set; }

        public void getAvatar(Action<Sprite> callback) => deliver = callback;
    }

    private sealed class LogList(List<string> lines) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace) => lines.Add(message);
    }
}
