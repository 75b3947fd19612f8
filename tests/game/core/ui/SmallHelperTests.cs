using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Model;
using Velmora.Spare.Match3;
using Xunit;

namespace Velmora.Tests.Game.Core.Ui;

public class SmallHelperTests
{
    [Theory]
    [InlineData("https://velmora.example/terms", true)]
    [InlineData("mailto:help@velmora.example", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("steam://run/1", false)]
    [InlineData("calc.exe", false)]
    [InlineData("/bin/sh", false)]
    public void opensOnlyPagesAndMails(string link, bool isAllowed) => Assert.Equal(isAllowed, OpenHyperlink.isAllowed(link));

    [Theory]
    [InlineData("{\"flag\":1,\"place\":7.99}", true, 7)]
    [InlineData("{\"flag\":true,\"place\":-2.9}", true, -2)]
    [InlineData("{\"flag\":\"1\",\"place\":\"abc\"}", true, 0)]
    [InlineData("{\"flag\":\"true\",\"place\":null}", false, 0)]
    [InlineData("{\"flag\":2}", false, 0)]
    [InlineData("{\"flag\":[1],\"place\":3}", false, 3)]
    [InlineData("{\"place\":{\"place\":4},\"flag\":1}", true, 0)]
    [InlineData("{\"place\":1e20}", false, 0)]
    public void readsFlagsAndPlacesInEitherForm(string text, bool flag, int place)
    {
        var record = JsonConvert.DeserializeObject<Record>(text)!;
        Assert.Equal((flag, place), (record.flag, record.place));
        Assert.Equal($"{{\"flag\":{(flag ? 1 : 0)},\"place\":{place}}}", JsonConvert.SerializeObject(record));
    }

    [Theory]
    [InlineData(1, true, 90)]
    [InlineData(1, false, 0)]
    [InlineData(0, true, 55.384617f)]
    public void measuresTheCoveredEdgeInCanvasUnits(float match, bool leftSide, float indent)
    {
        using var world = new World();
        Screen.resize(2340, 1080, new Insets(90, 0, 0, 0));
        Assert.Equal(indent, CanvasHelper.GetSafeAreaIndent_X(match, leftSide), 0.001f);
    }

    [Theory]
    [InlineData("""{"x":2.5,"y":3.5}""", 2, 4)]
    [InlineData("""{"y":-1.6,"x":7}""", 7, -2)]
    [InlineData("null", 0, 0)]
    public void roundsAPlaceToWholeCells(string text, int x, int y)
    {
        var placed = JsonMapper.read<Placed>($$"""{"place":{{text}},"after":1}""");
        Assert.Equal((new GridPosition(x, y), 1), (placed.place, placed.after));
        Assert.Equal($$"""{"place":{"Keys":["x","y"],"x":{{x}},"y":{{y}}},"after":1}""", JsonMapper.write(placed));
    }

    [Theory]
    [InlineData("""{"x":1}""")]
    [InlineData("""{"x":1,"y":"far"}""")]
    [InlineData("[1,2]")]
    public void refusesWhatIsNoPlace(string text) =>
        Assert.ThrowsAny<JsonException>(() => JsonMapper.read<Placed>($$"""{"place":{{text}}}"""));

    [Theory]
    [InlineData("no </link> here", "no </link> here")]
    [InlineData("<link=a>A</link> <link=b>B</link>", "<u><link=a>A</link></u> <u><link=b>B</link></u>")]
    public void underlinesLinksAndNothingElse(string text, string expected) =>
        Assert.Equal(expected, text.convertToTextWithLinksWithoutColorChange());

    [Theory]
    [InlineData(0, 0, 15, 25)]
    [InlineData(1, 1, -13, -3)]
    [InlineData(0.5f, 0.5f, 5, 15)]
    [InlineData(0, 1, 15, -3)]
    public void movesOnlyWhatHangsAtACoveredEdge(float anchorMin, float anchorMax, float min, float max) =>
        Assert.Equal((min, max), SafeAreaFitter.fit(anchorMin, anchorMax, 5, 15, 10, 18));

    [Theory]
    [InlineData(1440, 1080, true, AspectRatio.SQUARE)]
    [InlineData(2560, 1600, false, AspectRatio.SQUARE)]
    [InlineData(1920, 1080, false, AspectRatio.WIDE)]
    public void knowsTheShapeOfTheScreen(int width, int height, bool isTablet, AspectRatio shape)
    {
        using var world = new World();
        Screen.resize(width, height);
        Assert.Equal((isTablet, shape), (ScreenUtils.isAspectRatio4x3(), ScreenUtils.getAspectRatio()));
    }

    [Theory]
    [InlineData(3599, "<size=23>")]
    [InlineData(3600, "<size=20>")]
    [InlineData(86399, "<size=20>")]
    [InlineData(86400, "<size=23>")]
    public void writesLongCountdownsSmaller(int seconds, string tag) =>
        Assert.StartsWith(tag, RichTextUtils.adjustTimerSize(static x => x.ToString(), seconds));

    [Fact]
    public void poolsGrowOneByOneAndGiveOutTheOldestFirst()
    {
        using var world = new World();
        const string text =
            """<object name="Pool"><ObjectPool template="#Coin" pollSize="1"/><object name="Coin" active="false"/></object>""";
        var pool = Resources.parseTemplate(text, "test")!.copy().get<ObjectPool>()!;
        var first = pool.getObject();
        var second = pool.getObject();
        Assert.NotSame(first, second);
        pool.returnObjectToPool(second);
        pool.returnObjectToPool(first);
        Assert.Equal([second, first], [pool.getObject(), pool.getObject()]);
        Assert.True(pool.hasObject(first));
        Assert.False(pool.hasObject(pool.sceneObject));
    }

    [Fact]
    public void whatAllScenesNeedIsMadeOnceUnderItsOwnName() => GameDriver.play(game =>
    {
        game.expectError("Can't find Nowhere in resources");
        var scene = Resources.parseTemplate(
            """<object name="Pools"><DontDestroyPoolsInitializer dontDestroyItems="Nowhere; Prefabs/UI/Inset"/></object>""", "test")!;
        scene.copy();
        scene.copy();
        Assert.True(Assert.Single(game.world.findAll<Image>()).sceneObject is { name: "Inset", survivesSceneChange: true });
        Assert.Equal(2, game.log.Count);
        return Task.CompletedTask;
    });

    private sealed class Placed
    {
        [JsonConverter(typeof(FloatToIntVectorsConverter))] public GridPosition place { get; set; }
        public int after { get; set; }
    }

    private sealed class Record
    {
        [JsonConverter(typeof(BoolToIntConverter))] public bool flag { get; init; }
        [JsonConverter(typeof(FloatToIntConverter))] public int place { get; init; }
    }
}
