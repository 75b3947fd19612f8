/*
 * Checks level descriptions from stored JSON to a built field: the shipped files, the older
 * spellings the reader converts, the reasons given for a refusal, random damage and the time a
 * build takes. JsonMapper reads the text, LevelChecker judges the result, and the build helper
 * turns an accepted description into a model. Tests that build a field hand over a copy of the
 * description, not the one that was read.
 */
using System.Diagnostics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Xunit;

namespace Velmora.Tests.Game.Match3.Model;

/// <summary>
/// xUnit does not run the classes of one collection in parallel with each other, which matters to
/// the time measured below.
/// </summary>
[Collection(nameof(Alone))]
public class LevelDescriptionTests
{
    private static readonly string _folder = Path.Combine(BuiltInContent.root, "Data/Levels");

    /// <summary>
    /// One case for each file in the folder, so a new level is tested as soon as its file is there.
    /// </summary>
    public static TheoryData<string> levels =>
        [.. Directory.GetFiles(_folder, "*.json").Select(path => Path.GetFileNameWithoutExtension(path))];

    [Theory]
    [MemberData(nameof(levels))]
    public void everyLevelThatShipsCanBePlayed(string id)
    {
        var level = JsonMapper.read<LevelContainerVO>(File.ReadAllText(Path.Combine(_folder, id + ".json")));

        // The number inside the file must match the file's name.
        Assert.Equal(id, level.level.ToString());
        Assert.Empty(LevelChecker.findFaults(level.level, level.data!));
    }

    [Fact]
    public void storedFormIsReadAsItWasWritten()
    {
        var level = JsonMapper.read<LevelVO>("""
            {"levelSize":[2,1],"colorLimit":8,"lt":[{"type":1,"subtype":1,"limit":3},{"type":2,"subtype":8,"limit":5},{"type":1,"subtype":2,"limit":1}],
             "gameField":[
              {"position":[0,0],"walls":9,"modifiers":[{"type":9,"size":{"x":2.9,"y":"3"}}],"entity":{"type":4,"subtype":3,"hp":1}},
              {"position":[1,0],"cellWalls":{"UP":true},"modifiers":[{"type":6,"portalData":{"isInType":1,"supporterPosition":{"x":1,"y":0}}}],
               "compositeItem":{"type":5,"size":{"x":1,"y":2}}}]}
            """);

        // The text has no countOfMoves, so 30 is the default.
        Assert.Equal(30, level.countOfMoves);
        var (first, second) = (level.gameField![0], level.gameField[1]);
        // Walls stored as the number 9 are read as the two sides LEFT and DOWN.
        Assert.Equal(Directions.LEFT | Directions.DOWN, first.cellWalls);
        // Sizes are lenient: 2.9 is cut down to 2, and the text "3" is read as a number.
        Assert.Equal((2, 3), (first.modifiers![0].size.x, first.modifiers[0].size.y));
        // A modifier stored without hit points gets 1, while the piece of type 4 and subtype 3 has
        // 3 in place of its stored 1.
        Assert.Equal((1, 3), (first.modifiers[0].hp, first.entity!.hp));
        Assert.Equal(2, second.walls);
        Assert.True(second.modifiers![0].portalData!.isInType);
        // The single compositeItem has become a list. Its size of 1 by 2, laid at (1, 0), covers
        // that cell and the one below.
        Assert.Equal([(1, 0), (1, 1)], second.compositeItems![0].getCoveredPositions((1, 0)).Select(at => (at.x, at.y)));

        var written = JObject.Parse(JsonMapper.write(level));
        // The goal stored as type 2, subtype 8, limit 5 is written as type 1, subtype 16, limit 8.
        Assert.Equal("""{"type":1,"subtype":16,"limit":8,"posibleLevelCount":0,"colorLimit":0}""",
            written["LevelTargets"]![1]!.ToString(Formatting.None));
        Assert.Equal(3, written["LT"]!.Count());
        Assert.False(((JObject)written["gameField"]![1]!).ContainsKey("cellWalls"));

        var copy = level.copy();
        Assert.Equal(3, copy.LT!.Length);
        // Copying must not convert a goal a second time.
        Assert.Equal((int)Target.CollectTypes.CANDLE, copy.LT[1].subtype);
    }

    [Fact]
    public void goalsAreReadWhereverTheyStand()
    {
        var level = JsonMapper.read<LevelVO>("""
            {"lt":[{"type":2,"subtype":8}],"levelTargets":[{"type":2,"subtype":8}],"gameField":[{"position":[0,0],"modifiers":[{"type":9}]}]}
            """);
        // Both spellings of the goal list are converted alike, and the limit of 8 appears although
        // none was stored.
        Assert.Equal(((int)Target.CollectTypes.CANDLE, 8), (level.LevelTargets![0].subtype, level.LevelTargets[0].limit));
    }

    [Fact]
    public void emptyDescriptionCanBeWritten() => Assert.Contains("\"LT\":null", JsonMapper.write(new LevelVO()));

    [Theory]
    [InlineData("""{"levelSize":[12,1]}""", "11 x 9")]
    [InlineData("""{"countOfMoves":0}""", "no moves")]
    [InlineData("""{"colorLimit":2}""", "colours")]
    [InlineData("""{"lt":null,"LevelTargets":null}""", "goals")]
    [InlineData("""{"gameField":[{"position":[0,7]}]}""", "outside")]
    [InlineData("""{"gameField":[{"position":[0]}]}""", "outside")]
    [InlineData("""{"gameField":[null]}""", "outside")]
    [InlineData("""{"gameField":[{"position":[0,0]},{"position":[0,0]}]}""", "twice")]
    [InlineData("""{"gameField":[{"position":[0,0],"modifiers":[{"type":64}]}]}""", "unknown element")]
    [InlineData("""{"gameField":[{"position":[0,0],"modifiers":[{"type":21,"size":{"x":1000000,"y":1000000}}]}]}""", "larger")]
    [InlineData("""{"gameField":[{"position":[0,0],"entity":{"type":99}}]}""", "unknown piece")]
    [InlineData("""{"gameField":[{"position":[0,0],"entity":{"type":1,"subtype":9}}]}""", "colour")]
    public void brokenLevelIsRefusedWithItsReason(string change, string reason)
    {
        var level = JObject.Parse("""{"levelSize":[3,2],"lt":[{"type":1,"subtype":1,"limit":3}],"gameField":[{"position":[0,0]}]}""");
        // Json.NET by default joins arrays and ignores nulls. Joined arrays would put the cell at
        // (0, 0) on the field twice in most gameField rows, and ignored nulls would leave the
        // goals in place for the row that removes them.
        level.Merge(JObject.Parse(change), new JsonMergeSettings
        {
            MergeArrayHandling = MergeArrayHandling.Replace,
            MergeNullValueHandling = MergeNullValueHandling.Merge,
        });

        var error = Assert.Throws<InvalidDataException>(() => LevelChecker.refuseBroken(JsonMapper.read<LevelVO>(level.ToString())));

        Assert.Contains(reason, error.Message);
    }

    [Fact]
    public void damagedLevelIsRefusedOrMakesAField()
    {
        var text = File.ReadAllText(Path.Combine(_folder, "3.json"));
        // The fixed seed repeats the same damage on every run, so a failure can be reproduced.
        var chance = new Chance(3);
        for (var i = 0; i < 3000; i++)
        {
            var damaged = text.ToCharArray();
            for (var hits = chance.range(1, 4); hits > 0; hits--)
                damaged[chance.range(0, damaged.Length)] = chance.pick("0123456789{}[],:\"-e".ToCharArray());
            LevelVO level;
            try
            {
                // A container whose data is lost counts as a refusal and not as a null reference.
                level = JsonMapper.read<LevelContainerVO>(new string(damaged)).data?.copy() ?? throw new InvalidDataException("no level");
                LevelChecker.refuseBroken(level);
            }
            catch (Exception e) when (e is JsonException or InvalidDataException)
            {
                continue;
            }
            // Stands outside the try, so a level that the checker accepted but the builder cannot
            // handle fails the test.
            build(level);
        }
    }

    [Fact]
    public void fieldIsThereInNoTime()
    {
        var level = JsonMapper.read<LevelContainerVO>(File.ReadAllText(Path.Combine(_folder, "3.json"))).data!;
        var fastest = double.MaxValue;
        for (var i = 0; i < 30; i++)
        {
            var watch = Stopwatch.StartNew();
            build(level.copy());
            // The fastest of 30 runs is judged, because compilation on first use and garbage
            // collection slow down single runs.
            fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
        }
        Assert.InRange(fastest, 0, 5);
    }

    private static LevelModel build(LevelVO level)
    {
        var model = new LevelModel();
        GameFieldBuilder.build(model, level, new EntityCreatorAndPool(() => model, 0.2f));
        return model;
    }
}
