/*
 * Checks the layout of Label: tags, icons, shrinking, line breaks, dots at the end, links, missing
 * letters and changes to single letters. Each test makes a label on the InterfaceStage and reads
 * characters, textBounds or the rectangle straight after a change, mostly without running a frame.
 * linesOf and lettersOf turn the characters back into strings. Tests that need to know what is
 * really drawn take screenshots instead.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;
using Velmora.Tests.Engine.Ui;
using Xunit;

namespace Velmora.Tests.Engine.Text;

public sealed class LabelTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    private Label make(string text, float width = 600, float height = 200)
    {
        var label = _stage.element("Label", width, height).sceneObject.add<Label>();
        label.text = text;
        return label;
    }

    /// <summary>
    /// Blanks at a break stay at the end of their line, so callers trim before they look at its
    /// last word.
    /// </summary>
    private static string[] linesOf(Label label) =>
        [.. label.characters.ToArray().GroupBy(x => x.line).Select(x => string.Concat(x.Select(y => y.letter)))];

    private static string lettersOf(Label label) => string.Concat(label.characters.ToArray().Select(x => x.letter));

    /// <summary>
    /// A tag vanishes only if it is understood: a closing tag without its opening one does, while
    /// an unknown colour, a missing icon or a size that is no number stays as text.
    /// </summary>
    [Theory]
    [InlineData("a<b>b</b><size=20>c</size><u>d</u>", "abcd")]
    [InlineData("<#7f7fe5>x</color><color=brown>y</color><color=\"#003300\">z</color>", "xyz")]
    [InlineData("one<br>two", "one\ntwo")]
    [InlineData("1 < 2 > 0 <b", "1 < 2 > 0 <b")]
    [InlineData("<color=nonsense>a</i><what>", "<color=nonsense>a<what>")]
    [InlineData("<sprite=\"no_such_icon\" index=0>", "<sprite=\"no_such_icon\" index=0>")]
    [InlineData("<size=NaN><size=>", "<size=NaN><size=>")]
    public void known_tags_vanish_and_all_else_stays(string text, string letters)
    {
        var label = make(text, 2000);
        Assert.Equal(letters, lettersOf(label));
        label.isPlain = true;
        Assert.Equal(text, lettersOf(label));
    }

    [Theory]
    [InlineData("25 <sprite=\"coin_icon\" index=0> each")]
    [InlineData("25 <sprite name=\"coin_icon\" index=0> each")]
    [InlineData("25 <sprite=coin_icon index=0> each")]
    public void icons_stand_among_the_letters(string text)
    {
        var label = make(text, 2000);
        Assert.Equal("25 \uFFFC each", lettersOf(label));
        var icon = label.characters[3].quad;
        Assert.Equal(1, (icon.d - icon.a).X / label.heightFor(2000), 0.25f);
    }

    [Fact]
    public void sizes_and_colours_end_where_their_tags_end()
    {
        var label = make("a<size=200%>a<size=50>a</size>a</size>a", 2000);
        var heights = label.characters.ToArray().Select(x => MathF.Round((x.quad.b - x.quad.a).Length())).ToArray();
        var widths = label.characters.ToArray()
            .Select(x => (x.quad.d - x.quad.a).Length() / (label.characters[0].quad.d - label.characters[0].quad.a).Length()).ToArray();
        // 200% is relative to the label's size and 50 is absolute. After the inner tag closes, the
        // fourth letter is back at 200% and not at the label's own size.
        Assert.Equal([1, 2, 50 / TextStyles.current.get("body").size, 2, 1], widths, (x, y) => MathF.Abs(x - y) < 0.02f);
        // A quad is as high as its line whatever the size of its letter, which is why the sizes
        // are compared by width.
        Assert.Single(heights.Distinct());
    }

    [Fact]
    public void text_shrinks_into_its_rectangle_and_breaks_between_words()
    {
        var label = make("The quick brown fox jumps over the lazy dog, again and again", 260, 120);
        var space = label.transform.rect;
        var bounds = label.textBounds;
        Assert.True(bounds.width <= space.width + 1 && bounds.height <= space.height * 1.03f, $"{bounds} in {space}");
        foreach (var pair in label.characters.ToArray().Zip(label.characters.ToArray().Skip(1)))
            if (pair.First.line != pair.Second.line)
                Assert.Equal(' ', pair.First.letter);
        // This forbids shrinking, so the same text must now be higher than its space.
        label.smallest = 1;
        Assert.True(label.textBounds.height > space.height);
    }

    [Theory]
    [InlineData("Somebody is at the gate with a suitcase and our key!")]
    [InlineData("One that has its own\nend of a line, and then a good many more words to go!")]
    public void centred_lines_are_about_equally_long(string text)
    {
        var label = make(text, 560, 400);
        label.alignment = Alignment.UpperLeft;
        label.isPlain = true;
        // Taken while the label is aligned to the left, as the measure to compare with. Centring
        // must keep the number of lines but shorten the longest and lengthen the last.
        var (lines, longest) = (linesOf(label), label.textBounds.width);
        label.alignment = Alignment.Center;
        Assert.Equal(lines.Length, linesOf(label).Length);
        Assert.True(label.textBounds.width < longest, $"{label.textBounds.width} is no shorter than {longest}");
        Assert.True(linesOf(label)[^1].Length > lines[^1].Length, string.Join("|", linesOf(label)));
    }

    [Fact]
    public void no_word_stands_alone_below_a_paragraph_but_what_is_being_written_stays_where_it_is()
    {
        var label = make("Be among the best five when the time is up.", 600, 400);
        label.alignment = Alignment.UpperLeft;
        // The break moves with the width, so 25 widths from 500 to 980 are tried to meet those at
        // which a single word would be left over.
        for (var width = 500; width < 1000; width += 20)
        {
            label.transform.sizeDelta = new Vector2(width, 400);
            var lines = linesOf(label);
            Assert.True(lines.Length == 1 || lines[^1].Trim().Contains(' '), $"{string.Join("|", lines)} at {width}");
        }
        // Plain text stands for what is being written. Here a word more must not pull one down
        // from the first line, which may keep its words or gain some.
        label.isPlain = true;
        label.transform.sizeDelta = new Vector2(500, 400);
        var before = linesOf(label);
        label.text += " So";
        Assert.StartsWith(before[0], linesOf(label)[0]);
    }

    /// <summary>
    /// The words listed must not end a line. Most are short words that belong to the next one; in
    /// the last text, победа and гребок stand before a dash, which would otherwise begin a line.
    /// </summary>
    [Theory]
    [InlineData("Я испытывал его сорок минут. С закрытыми глазами, в тишине и с интересом", "Я", "С", "в", "и", "с")]
    [InlineData("Подарки ждут пятерых. За сложные уровни больше кубков, но не за простые", "За", "но", "не", "за")]
    [InlineData("Каждая победа — один гребок, а каждый гребок — это победа", "победа", "гребок", "а")]
    public void short_words_and_dashes_stand_where_they_belong(string text, params string[] neverLast)
    {
        var label = make(text, 400, 600);
        for (var width = 400; width < 900; width += 20)
        {
            label.transform.sizeDelta = new Vector2(width, 600);
            // The last line is left out, as the text itself may end in a listed word: the third
            // one ends in победа.
            foreach (var line in linesOf(label)[..^1])
                Assert.DoesNotContain(line.Trim().Split(' ')[^1], neverLast);
        }
    }

    [Fact]
    public void what_has_no_room_ends_in_dots_and_comes_back_with_the_room()
    {
        var label = make("A very long name of a player", 150, 50);
        // With neither shrinking nor a second line allowed, cutting the text is all that is left.
        label.smallest = 1;
        label.wraps = false;
        label.overflow = TextOverflow.Ellipsis;
        Assert.StartsWith("A very", lettersOf(label));
        Assert.Equal('\u2026', label.characters.ToArray().Last(x => x.isVisible).letter);
        Assert.True(label.renderedSize.X <= 150);
        label.transform.sizeDelta = new Vector2(900, 50);
        Assert.Equal(label.text, lettersOf(label));
        // Blanks do not count as visible, so only the other letters are compared. This also shows
        // that the dots are gone and nothing has stayed hidden.
        Assert.Equal(label.text.Count(x => x != ' '), label.characters.ToArray().Count(x => x.isVisible));
    }

    [Fact]
    public void a_fitted_label_is_as_large_as_its_text_before_any_frame()
    {
        var label = make("Hi", 1, 1);
        var fitter = label.sceneObject.add<SizeFitter>();
        fitter.horizontal = fitter.vertical = SizeFit.Preferred;
        // Read without a frame, so the fitter has to answer with the new size as soon as the
        // rectangle is asked for.
        var small = label.transform.rect;
        label.text = "Hi there";
        Assert.True(label.transform.rect.width > small.width * 2);
        label.text = "Hi\nthere";
        Assert.True(label.transform.rect.height > small.height * 1.8f);
        Assert.Equal(label.heightFor(1000), label.transform.rect.height, 1);
    }

    [Fact]
    public void a_link_is_found_under_the_finger()
    {
        var label = make("go <link=\"https://a.b/c\">here</link> now");
        // Tags take no index: the characters are those of "go here now", and number 4 is the first
        // e of here. The middle of its quad lies halfway between the opposite corners a and c.
        var letter = label.characters[4].quad;
        Assert.Equal("https://a.b/c", label.linkAt(_stage.camera.worldToScreen(label.transform.toWorld((letter.a + letter.c) / 2))));
        letter = label.characters[0].quad;
        Assert.Null(label.linkAt(_stage.camera.worldToScreen(label.transform.toWorld((letter.a + letter.c) / 2))));
    }

    [Fact]
    public void a_letter_that_no_font_has_is_a_box_and_told_once()
    {
        var warnings = 0;
        _stage.world.log.onLogged += (_, _, kind) => warnings += kind == LogKind.Warning ? 1 : 0;
        var label = make("a \uE123b\uE123");
        // At first the unknown letter is left out. It becomes a box only when the search through
        // the fonts has ended without it.
        Assert.Equal("a b", lettersOf(label));
        // The fonts of the system are looked through meanwhile.
        do
            _stage.world.frame();
        while (_stage.world.loop.hasPendingWork);
        Assert.Equal("a \uE123b\uE123", lettersOf(label));
        var box = Assert.Single(make("\uE123").characters.ToArray()).quad;
        Assert.True(box.c.X > box.a.X);
        Assert.Equal(1, warnings);
        Assert.Equal("Привет", lettersOf(make("Привет")));
        // Neither the second label with the same letter nor one whose letters exist may add a
        // warning.
        Assert.Equal(1, warnings);
    }

    [Fact]
    public void single_letters_can_be_hidden_moved_and_tinted()
    {
        Screen.resize(400, 300);
        _stage.camera.backgroundColor = Color.black;
        var label = make("HHHH", 1400, 400);
        label.style = "title";
        label.size = 300;
        // A copy, so it keeps the first places of the letters while label.characters is changed
        // below; isLit looks at those places.
        var quads = label.characters.ToArray();
        Assert.All(quads, x => Assert.True(isLit(x)));
        label.visibleCharacterLimit = 2;
        Assert.Equal([true, true, false, false], quads.Select(isLit));
        label.visibleCharacterLimit = int.MaxValue;
        ref var last = ref label.characters[3];
        last.quad.colorA = last.quad.colorB = last.quad.colorC = last.quad.colorD = Color.clear;
        // The first letter moves onto the place of the fourth, which has just been made clear. So
        // the first place goes dark and the fourth is lit again.
        label.characters[0].quad = quads[3].quad;
        label.showCharacters();
        Assert.Equal([false, true, true, true], quads.Select(isLit));
        label.text = "HH H";
        var shift = new Vector2(0, 100);
        ref var moved = ref label.characters[0].quad;
        (moved.a, moved.b, moved.c, moved.d) = (moved.a + shift, moved.b + shift, moved.c + shift, moved.d + shift);
        label.showCharacters();
        // The moved letter is compared with its untouched neighbour, an H too. If only part of it
        // had moved, far fewer pixels would be lit.
        Assert.Equal(litIn(label.characters[1]), litIn(label.characters[0]), 150f);
        label.text = "HHHHH";
        Assert.True(isLit(label.characters[0]));

        bool isLit(TextCharacter character) => litIn(character) > 50;

        float litIn(TextCharacter character)
        {
            using var picture = Screenshot.take();
            var from = _stage.camera.worldToScreen(label.transform.toWorld(character.quad.a));
            var to = _stage.camera.worldToScreen(label.transform.toWorld(character.quad.c));
            var lit = 0;
            // Screen places count from the bottom and picture rows from the top, so y is turned
            // around: in a picture 300 high, y 0 is row 299.
            for (var x = (int)from.X; x < to.X; x++)
                for (var y = (int)from.Y; y < to.Y; y++)
                    lit += picture.pixels.GetPixel(x, picture.height - 1 - y) is SKColor { Green: > 128 } ? 1 : 0;
            return lit;
        }
    }

    [Fact]
    public void text_at_rest_costs_no_memory()
    {
        var labels = Enumerable.Range(0, 40).Select(i => make("Label " + i)).ToArray();
        using var target = new Texture(320, 240);
        // Some frames are drawn first, so that what is set up once is not counted. After that, 40
        // labels together may take no more than 100, which leaves no room for even a small object
        // each.
        for (var i = 0; i < 5; i++)
            frame();
        Assert.InRange(Memory.takenBy(() =>
        {
            _stage.world.frame();
            DrawOrder.current.build();
            foreach (var label in labels)
                _ = label.textBounds;
        }), 0, 100);

        void frame()
        {
            _stage.world.frame();
            _stage.camera.render(target);
        }
    }
}
