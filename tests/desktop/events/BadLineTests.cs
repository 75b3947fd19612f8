using Velmora.Engine;
using Velmora.Game.Events;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Seahorse.Screens;
using Velmora.Game.Ui.Binding;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>Events on a slow line, and on a machine that sleeps from one round into the next.</summary>
public class BadLineTests
{
    /// <summary>Long enough for any round to be over, and the next to be on offer.</summary>
    private static readonly TimeSpan INTO_THE_NEXT_ROUND = TimeSpan.FromHours(100);

    [Theory]
    [InlineData(Seahorse, "seaHorse", "designersCup")]
    [InlineData(StarRush, "starRush", "designersCup")]
    [InlineData(StarsEvent, "kittyRise", "designersCup", "starsEvent")]
    public void anIconOpensAtOnceThoughTheReplyTakesASecond(GameEventType type, params string[] events) => sit(events, async me =>
    {
        await me.pickAndBegin(type == StarsEvent ? KittyRise : type, DesignersCup);
        // The first look at the stars explains them.
        await me.openIcon(type);
        await me.comeToRest();
        me.line.takes = static _ => 1;
        await me.openIcon(type);
        await me.game.until(static () => EventStage.popups.isAnyPopupActive(), "the board", 0.7f);
    });

    [Fact]
    public void aBoardShowsHowOthersStandNow() => sit(["starRush", "designersCup"], static async me =>
    {
        await me.pickAndBegin(StarRush, DesignersCup);
        var before = others();
        me.game.world.clock.shift += TimeSpan.FromHours(9);
        await me.game.seconds(1);
        await me.openIcon(DesignersCup);
        await me.game.seconds(1);
        var opened = others();
        Assert.True(opened > before);

        // Who keeps looking sees them go on.
        me.game.world.clock.shift += TimeSpan.FromHours(9);
        await me.game.seconds(60);
        Assert.True(others() > opened);

        static int others() => EventPlayer.get<IDesignersCupDataHolder>().getData().leaderboard.Sum(static entry => entry.score);
    });

    [Fact]
    public void seahorsesSwimOnBeforeWhoeverKeepsLooking() => sit(["seaHorse", "designersCup"], static async me =>
    {
        await me.pickAndBegin(Seahorse, DesignersCup);
        await me.openIcon(Seahorse);
        await me.game.shown("WaysOut");
        var before = places();
        me.game.world.clock.shift += TimeSpan.FromHours(6);
        await me.game.seconds(60);
        var after = places();
        me.picture("seahorse-later");
        Assert.True(after.Zip(before).Any(static place => place.First > place.Second + 50), string.Join(" ", after));
        Assert.All(after.Zip(before), static place => Assert.True(place.First >= place.Second));

        List<float> places() => me.game.find("Racers").getAllInChildren<SeahorseFigure>()
            .ConvertAll(static seahorse => seahorse.transform.anchoredPosition.X);
    });

    [Fact]
    public void cardsKeepTheirTicksWhenTheStatusComesLate() => sit(["starRush", "designersCup", "kittyRise"], static async me =>
    {
        me.line.takes = static _ => 1.5f;
        await me.game.tap("SelectionIcon/Main");
        await me.game.shown("Offers");
        await me.game.seconds(0.6f);
        foreach (var card in me.game.find("Offers").getAllInChildren<Toggle>().Take(2))
            await me.game.tap(card.sceneObject);
        await me.game.seconds(3);
        Assert.True(Model.instance.getContext<EventSelectionContext>(EventSelectionContext.NAME)!.isSelectionAvailable);
        await me.game.tap("Choosing/Start");
        await me.game.shown("Intro");
    });

    [Fact]
    public void whoSleepsIntoTheNextRoundPicksItsEventsThemselves() => sit(["starRush", "seaHorse"], static async me =>
    {
        await me.pick(StarRush, Seahorse);
        await me.comeToRest();
        Assert.Equal((true, true), (me.status(StarRush).activated, me.status(Seahorse).activated));
        me.game.world.clock.shift += INTO_THE_NEXT_ROUND;
        await me.game.seconds(5);
        await me.comeToRest();
        await me.game.seconds(5);
        await EventPlayer.get<IEventsStatusRequester>().requestAsync();
        Assert.Equal((false, false), (me.status(StarRush).activated, me.status(Seahorse).activated));
        await me.pickAndBegin(StarRush, Seahorse);
        Assert.Equal((true, true), (me.status(StarRush).joined, me.status(Seahorse).joined));
    });

    [Theory]
    [InlineData(StarRush, "starRush")]
    [InlineData(Seahorse, "seaHorse")]
    [InlineData(IslandQuest, "islandQuest")]
    public void anInvitationWhoseRoundIsOverClosesAndSaysSo(GameEventType type, string name) => sit([name, "designersCup"], async me =>
    {
        await me.pick(type, DesignersCup);
        await me.game.shown("Intro");
        await me.game.seconds(1);
        if (me.sees("DesignersCupPopup"))
        {
            await me.game.tap("Intro/Start");
            await me.game.gone("Intro");
            await me.game.seconds(0.5f);
            await me.game.press(Key.Escape);
            await me.game.shown("Intro");
            await me.game.seconds(1);
        }
        me.game.world.clock.shift += INTO_THE_NEXT_ROUND;
        await me.game.tap("Intro/Start");
        await me.game.shown("ErrorPopup", 15);
        await me.game.seconds(1);
        Assert.False(me.sees("Intro"));
    });

    [Theory]
    [InlineData(StarRush, "starRush")]
    [InlineData(Seahorse, "seaHorse")]
    [InlineData(IslandQuest, "islandQuest")]
    [InlineData(KittyRise, "kittyRise")]
    [InlineData(BirdieBounty, "birdieBounty")]
    public void anInvitationLeavesOutWhatTheServerHasNotToldYet(GameEventType type, string name) => sit([name, "designersCup"], async me =>
    {
        me.line.takes = static _ => 8;
        await me.pick(type, DesignersCup);
        for (var second = 1; second < 36; second++)
        {
            await me.game.seconds(1);
            Assert.DoesNotContain(me.game.world.findAll<Label>(), static label => label.text.Contains("binding error"));
            if (second % 12 == 0)
                await me.game.press(Key.Escape);
        }
    });

    private static void sit(string[] events, Func<EventPlayer, Task> story)
    {
        using var life = new EventLife(events);
        life.sit(story);
    }
}
