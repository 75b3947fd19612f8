using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;
using Velmora.Tools.Levels;
using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

[Collection(nameof(Long))]
public sealed class ComposerTests : IDisposable
{
    private const int ID = 174;
    private const int FEWEST_IDEAS = 3;

    private static readonly List<Outline> _outlines = Outline.readAll(Paragraphs.readBuiltIn("outlines.txt"));
    private static readonly List<Idea> _ideas = Idea.readAll(Paragraphs.readBuiltIn("ideas.txt"));

    private readonly string _folder = Directory.CreateTempSubdirectory("composer").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>An idea that fits hardly anywhere has a slip in it.</summary>
    [Fact]
    public void everyIdeaFitsOnManyOutlines() => Assert.Empty(_ideas
        .Where(static idea => _outlines.Where(outline => fits(idea, outline)).Take(_outlines.Count / 8).Count() < _outlines.Count / 8)
        .Select(static idea => idea.text));

    [Fact]
    public void everyTwistGoesWithManyIdeas() => Assert.Empty(Twists.readAll().Where(static twist => _ideas
        .Where(idea => idea.with(twist) is { } whole && _outlines.Exists(outline => fits(whole, outline))).Take(FEWEST_IDEAS).Count() < FEWEST_IDEAS)
        .Select(static twist => twist.text));

    [Fact]
    public void newPiecesGetIntoEveryCornerOfAnOutline()
    {
        Assert.Empty(_outlines.Where(static outline => outline.dryCells.Any()).Select(static outline => outline.name));
    }

    [Fact]
    public void aComposedLevelCanBePlayedIsAsHardAsItsPlaceAsksAndComesTheSameAgain()
    {
        var level = compose("first");

        Assert.Empty(LevelChecker.findFaults(ID, level.data!));
        Assert.Equal(LevelComplexity.NORMAL, level.data!.levelComplexity);
        var games = new LevelRun().measure(ID, level.data, games: 30, firstSeed: 1000);
        Assert.InRange(games.Count(static game => game.outcome == Outcome.Won), 10, 29);
        Assert.Equal(LevelText.write(level), LevelText.write(compose("second")));
    }

    /// <summary>On the outlines that the last levels leave over, not everything that is due has room.</summary>
    [Fact]
    public void theRoadGoesOnWhereItEnds()
    {
        var road = Directory.CreateDirectory(Path.Combine(_folder, "road")).FullName;
        foreach (var level in Directory.GetFiles(Path.Combine(BuiltInContent.root, "Data/Levels"), "*.json"))
            File.Copy(level, Path.Combine(road, Path.GetFileName(level)));
        File.Copy(Path.Combine(AssetFolder.find().assets, "../tools/levels/composing/composed.txt"), listIn("road"));
        var next = Enumerable.Range(1, 9999).First(id => !File.Exists(Path.Combine(road, $"{id}.json")));

        Assert.True(composerIn("road", candidates: 10, games: 200).compose(next));
        Assert.Empty(LevelChecker.findFaults(next, LevelText.read(Path.Combine(road, $"{next}.json")).data!));
    }

    /// <summary>Else a twist would cost a level some of what it had.</summary>
    [Fact]
    public void aComposedLevelComesBackWholeFromItsSketch()
    {
        var composed = readComposed();
        var whole = 0;
        foreach (var (level, outline) in composed)
        {
            var before = LevelDrawing.draw(level);
            if (Sketch.of(level, outline, 0, new Chance(1)) is not { } sketch)
                continue;
            LevelDrawing.read($"{before.Split("\n\n")[0]}\n\n{sketch.draw()}", level);
            Assert.Equal(before, LevelDrawing.draw(level));
            whole++;
        }
        // A few outlines were redrawn since.
        Assert.InRange(whole, composed.Count - 5, composed.Count);
    }

    [Fact]
    public void aLevelWithATwistStillAsksForAllButItsGems()
    {
        var twist = Twists.readAll().First(static twist => twist.steps.Count > 0 && twist.goals.Count > 0);
        var richer = 0;
        foreach (var (level, outline) in readComposed().Take(50))
            if (Candidate.add(ID, twist, _ideas[0], outline, level, Band.normal, new Chance(1)) is { } candidate)
            {
                Assert.Empty(goalsOf(level).Where(static goal => !goal.Contains("_GEM", StringComparison.Ordinal)).Except(goalsOf(candidate.level)));
                Assert.Contains(Twists.signOf(twist), goalsOf(candidate.level).Select(Twists.nameOf));
                richer++;
            }
        Assert.NotEqual(0, richer);
    }

    [Fact]
    public void whatWasDrawnOrChangedByHandIsNotComposedAnew()
    {
        var composer = composerIn("first");
        File.WriteAllText(pathIn("first"), LevelText.write(LevelText.read(Path.Combine(BuiltInContent.root, "Data/Levels/12.json"))));
        var before = File.ReadAllText(pathIn("first"));
        new ComposedList(listIn("first")).set(ID, new ComposedList.Entry(_outlines[0].name, _ideas[0].text, 0, "other"));

        Assert.True(composer.compose(ID));
        Assert.False(composer.composeAnother(ID));
        Assert.False(composerIn("first").composeAnother(ID));
        Assert.Equal(before, File.ReadAllText(pathIn("first")));
    }

    /// <summary>The levels of the road that are as they were composed.</summary>
    private static List<(LevelVO level, Outline outline)> readComposed()
    {
        var list = new ComposedList(Path.Combine(AssetFolder.find().assets, "../tools/levels/composing/composed.txt"));
        return
        [
            .. from id in LevelRun.findLevels()
               let level = LevelRun.readLevel(id)
               let entry = list.find(id)
               where entry?.mark == ComposedList.markOf(LevelDrawing.draw(level))
               select (level, _outlines.First(outline => outline.name == entry.outline)),
        ];
    }

    private static IEnumerable<string> goalsOf(LevelVO level) => LevelDrawing.draw(level).Split("\n\n")[0].Split('\n').Where(Idea.isGoal);

    private static bool fits(Idea idea, Outline outline) =>
        Candidate.make(ID, idea, outline, idea.isBonus ? null : Band.normal, new Chance(1)) != null;

    private string listIn(string name) => Path.Combine(_folder, name, "composed.txt");

    private string pathIn(string name) => Path.Combine(_folder, name, $"{ID}.json");

    private LevelContainerVO compose(string name)
    {
        Assert.True(composerIn(name).compose(ID));
        return LevelText.read(pathIn(name));
    }

    /// <summary>One in a hurry.</summary>
    private Composer composerIn(string name, int candidates = 2, int games = 40)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_folder, name)).FullName;
        var lessons = Path.Combine(_folder, "tutorial.json");
        File.WriteAllText(lessons, """{"name":"tutorial","version":1,"tutorial":{}}""");
        var levels = new LevelFolder(folder, lessons, TextWriter.Null);
        return new Composer(levels, new ComposedList(listIn(name)), TextWriter.Null) { candidates = candidates, games = games };
    }
}
