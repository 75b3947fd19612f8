using System.Collections.Concurrent;
using Velmora.Game.Content;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Bot;
using Velmora.Tools.Levels;
using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools;

public class RoadTests
{
    /// <summary>The last level that brought a new element which later ones are made of.</summary>
    private const int LAST_LESSON = 146;

    /// <summary>The last level of those that were all drawn by hand.</summary>
    private const int LAST_DRAWN = 150;

    private const int LONGEST_ABSENCE = 25;

    /// <summary>Levels from a lesson to the next one with its idea.</summary>
    private const int LONGEST_WAIT = 8;

    /// <summary>Of fifty levels, the composed ones that can be less rich than planned: not every idea bears company.</summary>
    private const int MOST_POOR = 10;

    /// <summary>Goals that some levels have for a change.</summary>
    private static readonly Target.CollectTypes[] _rareGoals =
    [
        Target.CollectTypes.PINK_GEM, Target.CollectTypes.MULTICOLOR_GEM, Target.CollectTypes.ROCKET, Target.CollectTypes.JET,
        Target.CollectTypes.BOMB, Target.CollectTypes.RAINBOW, Target.CollectTypes.BONUS,
    ];

    /// <summary>A lesson on the first of them has taught how all bonuses count, and these come out of bottles.</summary>
    private static readonly string[] _knownFromOthers = ["JET", "BOMB"];

    /// <summary>Where only the waves of pies reach some cells, as these levels want it.</summary>
    private static readonly int[] _withIslands = [89, 129];

    /// <summary>A rug, shelves and a lawn: three pictures on plain fields, which what lies on them tells apart.</summary>
    private static readonly int[] _pictures = [418, 427, 428];

    private readonly Road _road = new();

    [Fact]
    public void whatIsNewComesWithALessonAndNoLevelIsCrowded()
    {
        var known = _knownFromOthers.ToHashSet();
        foreach (var id in _road.levels)
        {
            var level = LevelRun.readLevel(id);
            Assert.True(LevelKinds.of(level).Count <= LevelKinds.MOST, $"Level {id} has {string.Join(", ", LevelKinds.of(level))}.");
            var kinds = allOf(level);
            Assert.True(kinds.IsSubsetOf(known) || _road.hasLesson(id),
                $"Level {id} brings {string.Join(", ", kinds.Except(known))} without a lesson.");
            known.UnionWith(kinds);
        }
    }

    /// <summary>Else it is forgotten. Crystals come with the bonus levels, and one goal for bonuses stands for all.</summary>
    [Fact]
    public void whatALessonHasTaughtSoonComesAgain()
    {
        var kinds = _road.levels.ToDictionary(static id => id, static id => allOf(LevelRun.readLevel(id)));
        foreach (var kind in kinds.Values.SelectMany(static kind => kind).Distinct().Except(["CRYSTAL", "SPAWNER", .. _knownFromOthers]))
            if (_road.levels.First(id => kinds[id].Contains(kind)) is var lesson && _road.hasLesson(lesson))
                Assert.True(Enumerable.Range(lesson + 1, LONGEST_WAIT).Any(id => kinds[id].Contains(kind)),
                    $"There is no {kind} from level {lesson + 1} to {lesson + LONGEST_WAIT}.");
    }

    /// <summary>Else the players clear themselves a hole that stays.</summary>
    [Fact]
    public void newPiecesGetEverywhereButOntoTheIslands() =>
        Assert.Equal(_withIslands, _road.levels.Where(static id => NewPieces.findDryCells(LevelRun.readLevel(id)).Count > 0));

    [Fact]
    public void noElementIsAwayForLong()
    {
        var kinds = _road.levels.ToDictionary(static id => id, static id => allOf(LevelRun.readLevel(id)));
        foreach (var kind in kinds.Values.SelectMany(static kind => kind).Distinct())
            // At the end of the road, the levels to come may have it.
            for (var first = Math.Max(LAST_LESSON, _road.levels.First(id => kinds[id].Contains(kind)));
                first + LONGEST_ABSENCE <= Math.Max(kinds.Count - LONGEST_ABSENCE, kinds.Last(level => level.Value.Contains(kind)).Key); first++)
                Assert.True(Enumerable.Range(first, LONGEST_ABSENCE).Any(id => kinds[id].Contains(kind)),
                    $"There is no {kind} from level {first} to {first + LONGEST_ABSENCE - 1}.");
    }

    [Fact]
    public void noLaterLevelHasTheShapeOfOneOfTheTwentyBeforeIt()
    {
        var shapes = _road.levels.ToDictionary(static id => id, static id => Shape.of(LevelRun.readLevel(id)));
        foreach (var id in _road.levels.Where(static id => id > LAST_DRAWN).Except(_pictures))
            for (var before = id - Surroundings.NEIGHBOURS; before < id; before++)
                Assert.False(shapes[id].isLike(shapes[before]), $"Level {id} has the shape of level {before}.");
    }

    /// <summary>A player remembers a drawer over a cellar, however their cells differ.</summary>
    [Fact]
    public void theOutlinesOfAFamilyKeepTwentyLevelsApart()
    {
        var families = Outline.readAll(Paragraphs.readBuiltIn("outlines.txt")).ToDictionary(static outline => outline.name, static outline => outline.family);
        var composed = readComposed().ToDictionary(static words => int.Parse(words[0]), words => families[words[1]]);
        Assert.Empty(
            from one in composed
            from other in composed
            where one.Value == other.Value && other.Key - one.Key is > 0 and <= Surroundings.NEIGHBOURS
            select $"{one.Key} and {other.Key} are of the family {one.Value}");
    }

    [Fact]
    public void noTwistComesBeforeTheLevelThatTeachesIt()
    {
        var drawings = _road.levels.Select(static id => LevelDrawing.draw(LevelRun.readLevel(id))).ToList();
        Assert.All(Twists.readAll(), twist => Assert.Equal(twist.first, drawings.FindIndex(drawing => Twists.has(drawing, Twists.signOf(twist))) + 1));
    }

    /// <summary>Whoever has come far knows every element, and would find the next fifty levels flat if they had no more in them.</summary>
    [Fact]
    public void theLaterLevelsGrowAsRichAsPlanned()
    {
        var plan = new RoadPlan();
        foreach (var fifty in readComposed().Select(static words => int.Parse(words[0])).Where(id => plan.bandOf(id) != null).GroupBy(static id => (id - 1) / 50))
        {
            var poor = fifty.Where(id => LevelKinds.countThings(LevelRun.readLevel(id)) < plan.countThings(id)).ToList();
            var empty = fifty.Where(id => LevelKinds.fullnessOf(LevelRun.readLevel(id)) < plan.fullnessOf(id)).ToList();
            Assert.True(poor.Count <= MOST_POOR, $"There is too little to mind in {string.Join(", ", poor)}.");
            Assert.True(empty.Count <= MOST_POOR, $"The fields are too empty in {string.Join(", ", empty)}.");
        }
    }

    /// <summary>Not even far apart: who comes to the second one remembers the first.</summary>
    [Fact]
    public void noLevelComesTwice()
    {
        var fields = _road.levels.GroupBy(static id => LevelDrawing.draw(LevelRun.readLevel(id)).Split("\n\n")[1]);
        Assert.Empty(fields.Where(static alike => alike.Count() > 1).Select(static alike => $"{string.Join(" and ", alike)} have the same field: change one of them"));

        var composed = readComposed();
        Assert.Distinct(composed.Select(static words => words[4]));
        Assert.Distinct(composed.Select(static words => $"{words[1]}: {words[2]}"));
    }

    [Fact]
    public void whereverClocksAndBirdsComeDownIsAWayOut() => Assert.Empty(
        _road.levels.Select(static id => (id, missing: WaysOut.findMissing(LevelRun.readLevel(id)))).Where(static level => level.missing.Count > 0)
            .Select(static level => $"{level.id}: {string.Join(" ", level.missing)}"));

    /// <summary>Whoever has played ten levels would else know how the next ten go.</summary>
    [Fact]
    public void noTenLaterLevelsGoUpAndDownLikeTheTenBefore()
    {
        var waves = _road.levels.Where(static id => id >= LAST_DRAWN).Chunk(10)
            .Select(static ten => string.Join(' ', ten.Select(static id => LevelRun.readLevel(id).levelComplexity))).ToList();
        Assert.DoesNotContain(waves.Zip(waves.Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void hardLevelsComeLateAndNeverInARow()
    {
        var hard = _road.levels.Where(id => LevelRun.readLevel(id).levelComplexity >= LevelComplexity.HARD).ToList();

        Assert.DoesNotContain(hard, id => hard.Contains(id + 1));
        Assert.InRange(hard[0], 16, Road.LAST_EARLY);
    }

    /// <summary>Keys can't be swapped, so that one beside its chest never gets there.</summary>
    [Fact]
    public void everyKeyFallsToAChest()
    {
        foreach (var id in _road.levels)
        {
            var field = LevelRun.readLevel(id).gameField!.ToDictionary(static cell => cell.gridPosition);
            foreach (var key in field.Values.Where(static cell => cell.entity?.entityType == EntityTypes.KEY))
            {
                var cell = key;
                while (!has(cell, CellModifierTypes.CHEST) && field.TryGetValue(below(cell), out var next))
                    cell = next;
                Assert.True(has(cell, CellModifierTypes.CHEST), $"In level {id} the key from {key.gridPosition} ends at {cell.gridPosition}.");
            }
        }
    }

    /// <summary>They ask for more crystals than their moves can bring: as an ordinary level, nobody would win one.</summary>
    [Fact]
    public void theLevelsThatAskForCrystalsAreTheBonusLevels() => Assert.Equal(
        _road.levels.Where(
            id => LevelRun.readLevel(id).LT!.Any(
                static goal => (goal.type, goal.subtype) == ((int)Target.Types.COLLECT, (int)Target.CollectTypes.CRYSTAL))),
        _road.levels.Where(id => _road.bandOf(id, LevelRun.readLevel(id)) == null));

    /// <summary>A sample of the tool's run, with room for chance: it notices rules that make the whole road easier or harder.</summary>
    [Theory]
    [InlineData(10, 62, 100)]
    [InlineData(15, 62, 100)]
    [InlineData(24, 40, 90)]
    [InlineData(30, 20, 70)]
    [InlineData(61, 85, 100)]
    [InlineData(109, 50, 92)]
    [InlineData(70, 3, 42)]
    public void aLevelIsWonAboutAsOftenAsMeant(int id, int least, int most)
    {
        const int games = 30;
        var level = LevelRun.readLevel(id);
        var wins = new LevelRun().measure(id, level, games, player: _road.bandOf(id, level)!.player).Count(game => game.outcome == Outcome.Won);

        Assert.InRange(100 * wins / games, least, most);
    }

    /// <summary>The sample says nothing of a slip in a single later level, such as moves that are far too few.</summary>
    [Fact]
    public void everyLaterLevelThatIsNotHardIsSoonWon()
    {
        var run = new LevelRun();
        var lost = new ConcurrentBag<int>();
        Parallel.ForEach(_road.levels.Where(static id => id > LAST_DRAWN), id =>
        {
            var level = LevelRun.readLevel(id);
            if (_road.bandOf(id, level) is { least: >= 60 }
                && !Enumerable.Range(0, 6).Any(game => run.measure(id, level, 1, (ulong)game)[0].outcome == Outcome.Won))
                lost.Add(id);
        });
        Assert.Empty(lost);
    }

    [Fact]
    public void theRoadLeadsToTheLastLevelThatThereIs() =>
        Assert.False(BuiltInContent.has($"Data/Levels/{_road.levels.Last() + 1}"));

    /// <summary>With ten moves 84 would win: nearer to the aim, but outside the band.</summary>
    [Fact]
    public void fittedMovesKeepToTheBandBeforeItsAim() =>
        Assert.Equal(
            12, RoadSurvey.chooseMoves([.. Enumerable.Repeat(10, 84), .. Enumerable.Repeat(12, 13), 30, 30, 30], new Band("", 85, 86, 97)));

    /// <summary>Of five games, chance alone loses too many now and then. More of them tell.</summary>
    [Fact]
    public void aLevelIsNotOffItsBandByChance()
    {
        const int id = 10;
        const int games = 5;
        var level = LevelRun.readLevel(id);
        var band = _road.bandOf(id, level)!;
        var run = new LevelRun();
        var unlucky = Enumerable.Range(0, 200).Select(static i => (ulong)(i * games)).First(seed =>
            !band.holds(percentWon(seed, games)) && band.holds(percentWon(seed, 4 * games)));

        Assert.True(new RoadSurvey(_road, games, TextWriter.Null) { firstSeed = unlucky }.drawCurve([id]));

        double percentWon(ulong seed, int count) =>
            100.0 * run.measure(id, level, count, seed, band.player).Count(static game => game.outcome == Outcome.Won) / count;
    }

    private static List<string[]> readComposed() =>
        [.. File.ReadLines(Path.Combine(BuiltInContent.root, "../tools/levels/composing/composed.txt")).Skip(1).Select(static line => line.Split(" | "))];

    private static bool has(LevelCell cell, CellModifierTypes type) => cell.modifiers?.Any(element => element.cellModifierType == type) == true;

    /// <summary>Where a piece falls from a cell, perhaps through a portal.</summary>
    private static GridPosition below(LevelCell cell) =>
        cell.modifiers?.FirstOrDefault(static element => element.portalData is { isInType: true })?.portalData is { } portal
            ? (portal.supporterPosition.x, portal.supporterPosition.y)
            : cell.gridPosition + (0, 1);

    /// <summary>Its elements, and what else a level can have for a change.</summary>
    private static HashSet<string> allOf(LevelVO level) =>
    [
        .. LevelKinds.of(level).Select(static kind => $"{kind}"),
        .. level.gameField!.Any(static cell => cell.walls != 0) ? ["WALL"] : (string[])[],
        .. level.countIce + level.countDoubleIce > 0 ? ["ice that falls in"] : (string[])[],
        .. level.LT!.Where(static goal => goal.isCollect()).Select(static goal => goal.getCollectType()).Where(_rareGoals.Contains)
            .Select(static goal => $"{goal}"),
    ];
}
