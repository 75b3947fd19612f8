using Velmora.Game.Core.Events;
using Velmora.Game.Events.Cup;
using Velmora.Game.Match3.Engine;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>What the designers cup counts, and how it ends.</summary>
public sealed class DesignersCupTests : IDisposable
{
    private const int HARD_LEVEL = 25;
    private const int SUPER_HARD_LEVEL = 70;

    private readonly EventLife _life = new("designersCup", "starRush");

    private static DesignersCupData cup => EventPlayer.get<IDesignersCupDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    [Theory]
    [InlineData(HARD_LEVEL, 4)]
    [InlineData(SUPER_HARD_LEVEL, 6)]
    public void aHardLevelBringsItsCupsThoughTheNextIsEasier(int number, int cups) => _life.sit(async me =>
    {
        await me.pickAndBegin(DesignersCup, StarRush);
        BoosterGame.goTo(number);
        EventPlayer.get<IEventManager>().invoke(GameSceneEvents.LevelStarted);
        BoosterGame.goTo(number + 1);
        EventPlayer.get<IEventManager>().invoke(GameSceneEvents.LevelWon);
        await me.game.seconds(1);
        Assert.Equal(cups, cup.cups);
        Assert.Equal([201, 202, 203, 204, 204, 0], Enumerable.Range(1, 6).Select(cup.getRewardForPosition));
    });

    [Fact]
    public void aClaimThatEndsLateLeavesTheNextCupAlone() => _life.sit(static async me =>
    {
        await me.pickAndBegin(DesignersCup, StarRush);
        var claiming = EventPlayer.get<IDesignersCupController>().performAutocompleteFlow();
        var next = new DesignersCupData(true, new() { id = 7 });
        EventPlayer.get<IDesignersCupDataSetter>().setData(next);
        await claiming;
        await me.game.seconds(0.5f);
        Assert.Same(next, EventPlayer.get<IDesignersCupDataHolder>().getData());
    });
}
