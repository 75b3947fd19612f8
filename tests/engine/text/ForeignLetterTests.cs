/*
 * Checks how Label finds fonts for letters that its own lack, and how it measures, breaks, joins
 * and orders them. OwnFonts decides which fonts the system can offer, and a test may add more
 * before it makes its label. Fonts are found in the background, so each test calls awaitFonts
 * after setting a text and before it measures the result. Widths are given in multiples of the
 * label's size, which make sets to 50.
 */
using Velmora.Engine;
using Velmora.Tests.Engine.Ui;
using Xunit;

namespace Velmora.Tests.Engine.Text;

/// <summary>
/// OwnFonts changes environment variables, which belong to the whole process, so tests running
/// beside these would be affected.
/// </summary>
[Collection(nameof(Alone))]
public sealed class ForeignLetterTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly OwnFonts _fonts = new();

    public void Dispose()
    {
        _stage.Dispose();
        _fonts.Dispose();
    }

    [Fact]
    public void a_foreign_name_is_measured_and_drawn_like_ours_as_soon_as_its_font_is_found()
    {
        var label = make("Anna");
        var (height, width) = (label.heightFor(2000), label.nativeSize.X);
        Assert.False(_stage.world.loop.hasPendingWork);

        label.text = "Anna你好😀";
        // Until a font is found the missing letters take no room.
        Assert.Equal(width, label.nativeSize.X);
        awaitFonts();

        Assert.Equal(height, label.heightFor(2000));
        // The two Chinese letters and the smile are each one size wide, so 150 is added at size
        // 50, give or take 25.
        Assert.Equal(width + 3 * label.size, label.nativeSize.X, label.size * 0.5f);
        Assert.Equal("Anna你好", string.Concat(label.characters.ToArray().Select(x => x.letter))[..6]);
        Assert.All(label.characters.ToArray(), x => Assert.True(x.isVisible));
    }

    [Fact]
    public void text_without_blanks_is_broken_into_lines_and_not_shrunk()
    {
        var label = make(string.Concat(Enumerable.Repeat("你好你好你好。", 4)), 500, 600);
        awaitFonts();
        var lines = label.characters.ToArray().GroupBy(x => x.line).Select(x => string.Concat(x.Select(y => y.letter))).ToArray();
        // There are 28 letters of 50 each, 1400 in all, which needs three lines of 500. With ten
        // to a line the third would begin with the 21st letter, a 。, so a letter has to move down
        // with it.
        Assert.InRange(lines.Length, 3, 4);
        Assert.All(lines, x => Assert.False(x.StartsWith('。')));
    }

    /// <summary>Fonts of other scripts have the marks of Chinese too, and emoji fonts plain letters; neither fit.</summary>
    [Theory]
    [InlineData("你好。", 3)]
    [InlineData("😀", 2)]
    [InlineData("😀\u200D😀", 3)]
    [InlineData("1\uFE0F\u20E3", 1.5)]
    [InlineData("1\u20E3😀", 3.5)]
    public void letters_stand_beside_others_of_their_font_and_joined_emoji_are_one(string text, double width)
    {
        _fonts.add("Marks.ttf", "Sans-Bold.ttf");
        _fonts.add("Emoji.ttf");
        var label = make(text);
        awaitFonts();
        // Emoji.ttf has a smile two sizes wide, so two that were not joined would measure 4
        // instead of 3. A digit in its key is 1.5 wide, which with a smile beside it makes 3.5.
        Assert.Equal((float)width * label.size, label.nativeSize.X, label.size * 0.2f);
    }

    [Fact]
    public void emoji_keep_their_own_colours_without_a_rim()
    {
        _fonts.add("Emoji.ttf");
        _stage.camera.backgroundColor = Color.white;
        var label = make("😀");
        label.style = "title";
        awaitFonts();
        using var picture = Screenshot.take();
        // White and the green box both have full green, so a darker pixel would belong to a rim or
        // a shadow.
        var pixels = picture.pixels.Pixels;
        // It is a green box, and nothing else is in the picture, not even its shadow.
        Assert.DoesNotContain(pixels, static x => x.Green < 250);
        var rows = pixels.Index().Where(static x => x.Item.Red < 10).Select(x => x.Index / picture.pixels.Width).ToHashSet();
        Assert.Equal(0.7f * label.size, rows.Count, 1.5f);
    }

    /// <summary>Only letters of one and the same font are joined, and each font that is open takes its memory.</summary>
    [Fact]
    public void letters_are_joined_also_when_they_were_met_one_after_another()
    {
        var label = make("");
        foreach (var word in new[] { "س", "ل", "م", "سلم" })
        {
            label.text = word;
            awaitFonts();
        }
        // The three letters were met singly before, and the joined word has its width of 1.2 sizes
        // only if they still come from one font.
        Assert.Equal(1.2f * label.size, label.nativeSize.X, 1f);
    }

    /// <summary>What comes last of it lies at the left.</summary>
    [Fact]
    public void what_is_cut_off_at_the_end_leaves_the_rest_in_its_place()
    {
        var label = make("سلم لس سلم لس سلم لس", 200, 60);
        label.wraps = false;
        label.smallest = 1;
        label.overflow = TextOverflow.Ellipsis;
        awaitFonts();
        var seen = label.characters.ToArray().Where(x => x.isVisible).ToArray();
        // The label is 200 wide around its centre. Text read from the right is cut at its left
        // end, so the dots are the leftmost letter.
        Assert.All(seen, static x => Assert.InRange(x.quad.a.X, -100, 100));
        Assert.Equal('…', seen.MinBy(static x => x.quad.a.X).letter);
    }

    [Theory]
    [InlineData("Hello {0}, 3 lives", "Hello ملس, 3 lives")]
    [InlineData("{0} (12) ab", "ملس (12) ab")]
    public void a_name_changes_nothing_in_the_sentence_around_it(string sentence, string fromLeft)
    {
        // Without keepApart the first sentence would show the comma and the 3 to the left of the
        // name, since numbers after Arabic letters join their run. In the second, the name would
        // turn the whole sentence around by coming first.
        var label = make(string.Format(sentence, Label.keepApart("سلم")));
        label.isPlain = false;
        awaitFonts();
        Assert.Equal(fromLeft, fromLeftIn(label));
    }

    /// <summary>
    /// The second string lists the letters by their place from the left, so an Arabic word stands
    /// in it backwards, whatever an editor shows. Numbers keep their digits in order, and brackets
    /// appear turned because the written characters are compared. In the last case the first letter
    /// of the whole text sets the direction for both lines: the second begins with ab, yet ab
    /// stands at its right.
    /// </summary>
    [Theory]
    [InlineData("سلم", "ملس")]
    [InlineData("سلم لس", "سل ملس")]
    [InlineData("ab سلم لس cd", "ab سل ملس cd")]
    [InlineData("سلم ab cd لس", "سل ab cd ملس")]
    [InlineData("سلم 12 ل!", "!ل 12 ملس")]
    [InlineData("سلم (12) لس", "سل )12( ملس")]
    [InlineData("سلم (ab) لس", "سل )ab( ملس")]
    [InlineData("ab (سلم) 12", "ab (ملس) 12")]
    [InlineData("ab سلم (cd) لس", "ab ملس (cd) سل")]
    [InlineData("سلم 1,234.50 3/4", "3/4 1,234.50 ملس")]
    [InlineData("سلم -5 50%", "%50 5- ملس")]
    [InlineData("ab ١ ٢ cd", "ab ٢ ١ cd")]
    [InlineData("12 سلم\nab لس", "ملس 12\nسل ab")]
    public void what_is_read_from_the_right_stands_so(string text, string fromLeft)
    {
        var label = make(text, 2000);
        awaitFonts();
        Assert.Equal(fromLeft, fromLeftIn(label));
    }

    private static string fromLeftIn(Label label) => string.Join('\n', label.characters.ToArray().Where(static x => x.letter != '\n')
        .GroupBy(static x => x.line).Select(static x => string.Concat(x.OrderBy(static y => y.quad.a.X).Select(static y => y.letter))));

    private Label make(string text, float width = 2000, float height = 200)
    {
        var label = _stage.element("Label", width, height).sceneObject.add<Label>();
        label.isPlain = true;
        label.size = 50;
        label.text = text;
        return label;
    }

    private void awaitFonts()
    {
        // Asking for the bounds makes each label lay out its text, so that the search for missing
        // letters has begun before the loop looks for pending work.
        foreach (var label in _stage.world.findAll<Label>())
            _ = label.textBounds;
        do
            _stage.world.frame();
        while (_stage.world.loop.hasPendingWork);
        _stage.world.frame();
    }
}
