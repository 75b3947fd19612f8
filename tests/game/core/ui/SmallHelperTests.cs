using System.Numerics;
using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Ui;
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
    public void measuresTheCoveredEdgeInCanvasUnits(float match, bool leftSide, float indent) =>
        Assert.Equal(indent, SafeArea.indentFor(new Vector2(2340, 1080), new Rect(90, 0, 2250, 1080), match, leftSide), 0.001f);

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
        const string text = """<object name="Pool"><ObjectPool template="#Coin" pollSize="1"/><object name="Coin" active="false"/></object>""";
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

    private sealed class Record
    {
        [JsonConverter(typeof(BoolToIntConverter))] public bool flag { get; init; }
        [JsonConverter(typeof(FloatToIntConverter))] public int place { get; init; }
    }
}
