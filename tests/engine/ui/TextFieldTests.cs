/*
 * Checks editing in a TextField through keys, typed text and touches. The constructor builds one
 * field with a label and lets its four events write into _told, so a test can compare both what
 * was told and in which order. type and press each send one event and run one frame. A field takes
 * text only while it is edited, which begins with edit() or a click. Caret places count UTF-16
 * units, but movement and deletion must treat what looks like one letter as a whole.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class TextFieldTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly TextField _field;
    private readonly List<string> _told = [];

    public TextFieldTests()
    {
        var frame = _stage.element("Field", 400, 80);
        frame.sceneObject.add<Image>();
        _field = frame.sceneObject.add<TextField>();
        _field.label = _stage.element("Text", 360, 60, frame).sceneObject.add<Label>();
        _field.label.alignment = Alignment.MiddleLeft;
        _field.label.smallest = 1;
        _field.label.wraps = false;
        _field.changed.add(text => _told.Add(text));
        _field.done.add(text => _told.Add("done " + text));
        _field.cancelled.add(() => _told.Add("cancelled"));
        _field.ended.add(() => _told.Add("ended"));
    }

    public void Dispose() => _stage.Dispose();

    private void type(string text)
    {
        // The whole string goes in as one event, so it causes one change: typing ab tells ab, not
        // a and then ab.
        RawInput.current.add(new InputEvent(InputKind.Text, text: text));
        _stage.world.frame();
    }

    private void press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        RawInput.current.add(new InputEvent(InputKind.KeyDown, key: key, modifiers: modifiers));
        _stage.world.frame();
    }

    [Fact]
    public void a_press_begins_and_enter_ends_the_writing()
    {
        type("lost");
        _stage.click(_field.transform);
        type("ab");
        type("c");
        // Moves the caret between b and c, so Backspace removes b and leaves ac.
        press(Key.Left);
        press(Key.Backspace);
        press(Key.Enter);
        type("lost");
        Assert.Equal(["ab", "abc", "ac", "done ac", "ended"], _told);
        // Assigning the text it already has must not tell anything, so the count stays at 5.
        _field.text = "ac";
        Assert.Equal(5, _told.Count);
    }

    [Fact]
    public void tab_goes_around_the_fields_that_can_be_pressed()
    {
        var second = add("Second", 100);
        add("Covered", 200);
        // Lies over the third field, so a press could not reach it and Tab has to pass it by.
        _stage.element("Cover", 500, 80, null, 0, 200).sceneObject.add<Image>();
        var last = add("Last", 300);
        var visited = new List<TextField?>();
        _stage.click(_field.transform);
        // Three steps forward go to the second, the last and round to the first field; Shift then
        // goes backwards, round to the last.
        foreach (var modifiers in new[] { KeyModifiers.None, KeyModifiers.None, KeyModifiers.None, KeyModifiers.Shift })
        {
            press(Key.Tab, modifiers);
            visited.Add(TextField.edited);
        }
        Assert.Equal([second, last, _field, last], visited);
        type("x");
        Assert.Equal(("", "x"), (_field.text, last.text));

        TextField add(string name, float y)
        {
            var frame = _stage.element(name, 400, 80, null, 0, y);
            frame.sceneObject.add<Image>();
            var field = frame.sceneObject.add<TextField>();
            field.label = _stage.element("Text", 360, 60, frame).sceneObject.add<Label>();
            return field;
        }
    }

    [Fact]
    public void escape_brings_the_old_text_back_and_a_press_elsewhere_keeps_the_new_one()
    {
        // Sets the starting text without telling, so the list begins with the typed text.
        _field.setQuietly("old");
        _field.edit();
        type("new");
        press(Key.Escape);
        Assert.Equal(["new", "old", "cancelled", "ended"], _told);
        _told.Clear();
        _field.edit();
        type("new");
        // Hits nothing of the field. Editing ends with the new text kept, and neither done nor
        // cancelled is told.
        _stage.press(new Vector2(10, 10));
        Assert.Equal(["new", "ended"], _told);
        Assert.Null(TextField.edited);
    }

    [Fact]
    public void selections_are_copied_cut_and_replaced()
    {
        _field.text = "one two";
        _field.edit();
        press(Key.End);
        // Selects back over one word. Cutting it leaves the space behind one, so pasting at the
        // start gives twoone with that space at its end.
        press(Key.Left, KeyModifiers.Control | KeyModifiers.Shift);
        Assert.Equal("two", _field.selectedText);
        press(Key.X, KeyModifiers.Control);
        press(Key.Home);
        press(Key.V, KeyModifiers.Control);
        Assert.Equal("twoone ", _field.text);
        press(Key.A, KeyModifiers.Control);
        type("x");
        Assert.Equal("x", _field.text);
    }

    [Theory]
    [InlineData(TextKind.Any, 3, "a\u0007b\ncd", "abc")]
    [InlineData(TextKind.Any, 2, "a\U0001F600", "a")]
    [InlineData(TextKind.Any, 5, "a👨‍👩‍👧", "a")]
    [InlineData(TextKind.Digits, 0, "1a 2-3", "123")]
    [InlineData(TextKind.LettersAndDigits, 0, "Ёж 7!", "Ёж7")]
    public void only_what_is_allowed_gets_in(TextKind kind, int limit, string typed, string text)
    {
        _field.kind = kind;
        // 0 means no limit. Characters that are not allowed are left out before counting, so the
        // control character and the line break use up none of the 3. An emoji that does not fit is
        // dropped whole: after a, a limit of 2 has one unit left, but the face needs two.
        _field.characterLimit = limit;
        _field.edit();
        type(typed);
        Assert.Equal(text, _field.text);
    }

    /// <summary>A heart with its colour, a family, a flag, a hand with its skin, a digit in a key, an accent, Hindi and Thai.</summary>
    [Theory]
    [InlineData("❤️")]
    [InlineData("👨‍👩‍👧‍👦")]
    [InlineData("🇷🇺")]
    [InlineData("👍🏽")]
    [InlineData("1️⃣")]
    [InlineData("e\u0301")]
    [InlineData("हि")]
    [InlineData("กี่")]
    public void what_looks_like_one_letter_is_passed_selected_and_removed_as_one(string letter)
    {
        _field.text = $"a{letter}b";
        _field.edit();
        press(Key.End);
        press(Key.Left);
        // The first step passes b and the second the whole letter, however many units it has,
        // which leaves the caret at 1.
        press(Key.Left);
        Assert.Equal(1, _field.caret);
        press(Key.Right, KeyModifiers.Shift);
        Assert.Equal(letter, _field.selectedText);
        // The caret is behind the letter, so one less falls inside it. The selection has to widen
        // to the letter's start.
        _field.select(_field.caret - 1, _field.text.Length);
        Assert.Equal(letter + "b", _field.selectedText);
        press(Key.End);
        press(Key.Left);
        press(Key.Backspace);
        Assert.Equal("ab", _field.text);
        type(letter);
        // The caret moves on by the letter's length in units, 2 for an e with its accent, and not
        // by 1.
        Assert.Equal(1 + letter.Length, _field.caret);
        press(Key.Left);
        press(Key.Delete);
        Assert.Equal("ab", _field.text);
    }

    [Fact]
    public void a_secret_shows_a_dot_for_each_letter()
    {
        _field.isSecret = true;
        _field.text = "a❤️é👍🏽b";
        // Five letters, five dots: the heart, the accented e and the hand with its skin colour
        // count as one each.
        Assert.Equal(5, _field.label!.characters.ToArray().Count(static x => x.isVisible));
        _field.edit();
        press(Key.End);
        press(Key.Left);
        // Behind the dots the real text is edited, and the hand goes together with its skin
        // colour.
        press(Key.Backspace);
        Assert.Equal("a❤️éb", _field.text);
    }

    [Fact]
    public void the_caret_goes_where_the_finger_is()
    {
        _field.text = "iiiWWW";
        _field.edit();
        var label = _field.label!;
        // Index 4 is the second W. Pressing just inside its left edge puts the caret before it,
        // and dragging far to the right selects from there to the end.
        var letter = label.characters[4].quad;
        var at = _stage.camera.worldToScreen(label.transform.toWorld(letter.a + new Vector2(2, 10)));
        _stage.press(at);
        Assert.Equal(4, _field.caret);
        _stage.move(at + new Vector2(300, 0));
        Assert.Equal("WW", _field.selectedText);
    }

    /// <summary>Whoever presses on the second half of a letter writes behind it.</summary>
    [Theory]
    [InlineData("W")]
    [InlineData("❤️")]
    [InlineData("👨‍👩‍👧‍👦")]
    [InlineData("1️⃣")]
    [InlineData("W\u0301")]
    [InlineData("हि")]
    public void the_caret_goes_to_the_nearer_side_of_what_looks_like_one_letter(string letter)
    {
        _field.text = $"a{letter}b";
        _field.edit();
        var label = _field.label!;
        // The system's font for it may come later.
        _ = label.textBounds;
        // Runs at least one frame, then goes on until no work is pending. The quads are read only
        // after that, since another font would move them.
        do
            _stage.world.frame();
        while (_stage.world.loop.hasPendingWork);
        _stage.world.frame();
        var (before, after) = (label.characters[0].quad, label.characters[^1].quad);
        // The span runs from the end of a to the start of b, so it is as wide as the letter. A
        // press at 0.2 of it must give place 1, and at 0.8 the place behind the letter.
        foreach (var (part, place) in new[] { (0.2f, 1), (0.8f, 1 + letter.Length) })
        {
            var at = _stage.camera.worldToScreen(label.transform.toWorld(Vector2.Lerp(before.c, after.a, part) with { Y = before.a.Y + 5 }));
            _stage.press(at);
            _stage.release(at);
            Assert.Equal(place, _field.caret);
        }
    }

    [Theory]
    [InlineData(Alignment.MiddleLeft)]
    [InlineData(Alignment.Center)]
    [InlineData(Alignment.MiddleRight)]
    public void a_press_stays_in_its_line(Alignment alignment)
    {
        _field.isMultiline = true;
        // Makes the field itself taller, which leaves room around the label for presses on three
        // lines.
        _field.transform.sizeDelta = new Vector2(400, 400);
        var label = _field.label!;
        label.alignment = alignment;
        _field.text = "aW\n\niiiiii";
        _field.edit();
        // Covers the two line breaks as well: a press at the foot of each character must give that
        // character's own index.
        for (var place = 0; place < _field.text.Length; place++)
            Assert.Equal(place, press(label.characters[place].quad.a));
        // Also far beside an empty line, where the next one is nearer than its caret.
        var foot = label.characters[3].quad.a;
        // Index 3 is the break that forms the empty line. Pressed at either edge of the label, the
        // caret must stay there and not jump to the row of i below.
        Assert.Equal(3, press(foot with { X = label.transform.rect.min.X }));
        Assert.Equal(3, press(foot with { X = label.transform.rect.max.X }));

        int press(Vector2 foot)
        {
            // Five units above the foot, so that the press falls inside the line and not on its
            // border.
            var at = _stage.camera.worldToScreen(label.transform.toWorld(foot + new Vector2(0, 5)));
            _stage.press(at);
            _stage.release(at);
            return _field.caret;
        }
    }
}
