using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Rush.Screens;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>How the star rush ends.</summary>
public sealed class StarRushTests : IDisposable
{
    private const int ROUND = 73;

    private readonly EventLife _life = new("designersCup", "starRush");

    private static StarRushData rush => EventPlayer.get<IStarRushDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    [Fact]
    public void aRaceWhoseTimeRunsOutInTheRoomIsClosedWithoutAWord() => _life.sit(static async me =>
    {
        await me.pickAndBegin(DesignersCup, StarRush);
        me.game.world.clock.shift += TimeSpan.FromHours(ROUND - 1);
        await me.game.seconds(3);
        Assert.Equal((true, false), (rush.complete, me.sees(nameof(StarRushPopup))));
    });
}
