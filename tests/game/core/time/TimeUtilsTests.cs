using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Time;
using Xunit;

namespace Velmora.Tests.Game.Core.Time;

public sealed class TimeUtilsTests : IDisposable
{
    private readonly World _world = new();

    public TimeUtilsTests()
    {
        GameSession.enableUnitTests();
        GameSession.getServiceLocator().registerService<ILocalizationManager>(new KeysAsTexts());
    }

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(59, "00:59", "00:00:59", "00:59")]
    [InlineData(3600, "01:00:00", "01:00:00", "01:00:00")]
    [InlineData(86399, "23:59:59", "23:59:59", "23:59:59")]
    [InlineData(90000, "25:00:00", "1d 1h", "1 <day>")]
    [InlineData(172800, "48:00:00", "2d 0h", "2 <days>")]
    [InlineData(360000, "100:00:00", "4d 4h", "4 <days>")]
    public void writesCountdowns(int seconds, string hours, string daysAndHours, string days)
    {
        Assert.Equal(hours, TimeUtils.formatMMSS(seconds));
        Assert.Equal(daysAndHours, TimeUtils.formatDDHH_HHMMSS(seconds));
        Assert.Equal(days, TimeUtils.formatDDHHMMSS(seconds));
    }

    [Theory]
    [InlineData(3599, "59m", "59m:59s ago")]
    [InlineData(3600, "1h", "01h ago")]
    [InlineData(3630, "1h", "01h ago")]
    [InlineData(5400, "01h:30m", "01h ago")]
    [InlineData(36000, "10h", "10h ago")]
    [InlineData(86400, "24h", "01d:00h ago")]
    [InlineData(345600, "96h", "04d ago")]
    public void writesDurationsAndAges(int seconds, string duration, string age)
    {
        Assert.Equal(duration, TimeUtils.formatHHhMMm(seconds));
        Assert.Equal(age, TimeUtils.formatChatTime(seconds));
    }

    [Fact]
    public void findsTheNextWeekday()
    {
        var saturday = new DateTime(2000, 1, 1, 8, 30, 0);
        Assert.Equal(new DateTime(2000, 1, 1), TimeUtils.getNextWeekday(saturday, DayOfWeek.Saturday, true));
        Assert.Equal(new DateTime(2000, 1, 8), TimeUtils.getNextWeekday(saturday, DayOfWeek.Saturday, false));
        Assert.Equal(new DateTime(2000, 1, 5), TimeUtils.getNextWeekday(saturday, DayOfWeek.Wednesday, false));
    }

    [Theory]
    [InlineData("2026-01-05T12:00Z", "2026-01-06T08:00Z")]
    [InlineData("2026-01-05T07:59Z", "2026-01-05T08:00Z")]
    [InlineData("2026-07-05T12:00Z", "2026-07-06T07:00Z")]
    [InlineData("2026-03-07T12:00Z", "2026-03-08T08:00Z")]
    [InlineData("2026-03-09T12:00Z", "2026-03-10T07:00Z")]
    [InlineData("2026-10-31T12:00Z", "2026-11-01T07:00Z")]
    [InlineData("2026-11-02T12:00Z", "2026-11-03T08:00Z")]
    public void findsTheComingMidnightOfThePacificCoast(string now, string midnight) =>
        Assert.Equal(DateTimeOffset.Parse(midnight).ToUnixTimeSeconds(),
            TimeUtils.getPSTToMidnightServerTime((int)DateTimeOffset.Parse(now).ToUnixTimeSeconds()));

    [Fact]
    public void remembersOnlyTheFirstStart()
    {
        Assert.Equal(0, TimeUtils.getTimePassedSinceInstall());
        TimeUtils.rememberInstallTime();
        _world.clock.shift = TimeSpan.FromHours(2);
        TimeUtils.rememberInstallTime();
        Assert.Equal(7200, TimeUtils.getTimePassedSinceInstall());
        _world.clock.shift = TimeSpan.FromHours(-2);
        Assert.Equal(0, TimeUtils.getTimePassedSinceInstall());
    }

    private sealed class KeysAsTexts : ILocalizationManager
    {
        public Action<SystemLanguage> onLanguageChanged { get; set; } = _ => { };

        public string getString(string key) => $"<{key}>";

        public string translate(string text) => text;
    }
}
