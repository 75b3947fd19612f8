using Newtonsoft.Json.Linq;
using Velmora.Desktop;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

/// <summary>Whoever has won all levels is celebrated, keeps what the events owe, and goes on as soon as there are more.</summary>
public sealed class LastLevelTests : IDisposable
{
    private static readonly int _cupPrize = Prizes.crystalsOf(201);

    private readonly EventLife _life = new("designersCup", "starRush");

    private static int gift => EventPlayer.get<IRewardManager>()
        .getRewardById(EventPlayer.get<IConfigProvider>().getConfig<LevelsCompleteConfig>().lastLevelRewardId)!.crystals;

    public void Dispose() => _life.Dispose();

    [Fact]
    public void theRunningEventsEndWithTheLastLevelAndNoneIsOfferedUntilThereAreMore()
    {
        endWith(2);
        var crystals = 0;
        _life.sit(async me =>
        {
            await me.pickAndBegin(DesignersCup, StarRush);
            await me.winALevel();
            await me.comeToRest();
            // Enough for the cup, and too little for the rush.
            await me.winQuickly(12);
            crystals = me.crystals;
            await me.winALevel();
            await me.game.shown("OpenGift", 15);
            await me.game.seconds(1.2f);
            me.picture("last-level-gift");
            await me.game.tap("OpenGift");
            await me.game.seconds(3.5f);
            me.picture("last-level-opened");
            await me.game.tap("RoomRewardPopup/Collect");
            await me.game.gone("RoomRewardPopup");
            await me.game.shown("YouWon");
            await me.comeToRest(() => me.sees("Lost"));
            Assert.InRange(me.crystals - crystals, gift + _cupPrize, gift + _cupPrize + 20);
            crystals = me.crystals;
            me.picture("after-the-last-level");
            assertNothingIsOffered(me);
        });

        _life.away(100);
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.Equal(crystals, me.crystals);
            assertNothingIsOffered(me);
            Assert.True(me.sees("NoLevel"));

            endWith(3);
            DesktopGame.server!.lookForNewContent();
            await me.game.seconds(1);
            Assert.False(me.sees("NoLevel"));
            await me.winALevel();
            await me.game.shown("OpenGift", 15);
        });

        endWith(4);
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.True(me.sees("SelectionIcon"));
        });
    }

    [Fact]
    public void whoIsKilledRightAfterTheLastWinOrUnderItsConfettiIsCelebratedAtTheNextStartAndOnlyThen()
    {
        endWith(1);
        _life.sit(static async me =>
        {
            EventPlayer.get<ILevelProgression>().gotoNextLevel();
            await me.game.seconds(1);
            me.kill();
        });
        _life.sit(static async me =>
        {
            await me.game.until(static () => RoomPrefab.find()?.sceneObject.child(RoomPrefab.ROOM_COMPLETE_ANIMATION_KEY)?.isActive == true,
                "the confetti", 20);
            await me.game.seconds(1);
            me.kill();
        });
        _life.sit(static async me =>
        {
            await me.game.shown("OpenGift", 20);
            me.kill();
        });
        _life.sit(static async me =>
        {
            await me.comeToRest();
            await me.game.seconds(4);
            Assert.False(me.sees("OpenGift"));
            Assert.InRange(me.crystals, gift, 2 * gift - 1);
        });
    }

    [Fact]
    public void whoWinsTheLastLevelWithoutAConnectionIsOfferedNoEvents()
    {
        endWith(1);
        _life.sit(static async me =>
        {
            await me.comeToRest();
            Assert.True(me.sees("SelectionIcon"));
            me.game.expectError("faced disconnect");
            (me.line.staysDown, me.line.loses) = (true, static _ => true);
            await me.winALevel();
            // Nobody would see the confetti behind the box that says so.
            await me.game.seconds(9);
            Assert.False(me.sees("OpenGift"));
            await me.comeToRest(() => me.sees("OpenGift"));
            await me.comeToRest();
            assertNothingIsOffered(me);

            (me.line.staysDown, me.line.loses) = (false, static _ => false);
            await me.game.seconds(20);
            await me.comeToRest();
            Assert.True(EventPlayer.get<ISocketConnectionProvider>().isConnectionOpen);
            Assert.False(me.status(StarRush).available);
            assertNothingIsOffered(me);
        });
        _life.sit(static async me =>
        {
            await me.comeToRest();
            assertNothingIsOffered(me);
        });
    }

    [Fact]
    public void whoComesFromWhereThereAreMoreLevelsIsNotCelebratedForThem()
    {
        var crystals = 0;
        endWith(3);
        _life.sit(async me =>
        {
            EventPlayer.get<ILevelProgression>().gotoNextLevel();
            EventPlayer.get<ILevelProgression>().gotoNextLevel();
            crystals = me.crystals;
            await me.game.seconds(1);
        });
        endWith(1);
        _life.sit(async me =>
        {
            await me.comeToRest();
            Assert.True(me.sees("NoLevel"));
            Assert.Equal(crystals, me.crystals);
            assertNothingIsOffered(me);
        });
        endWith(4);
        _life.sit(static async me =>
        {
            await me.comeToRest();
            Assert.False(me.sees("NoLevel"));
            await me.winALevel();
        });
    }

    private static void assertNothingIsOffered(EventPlayer me) => Assert.Equal((false, false, false, false),
        (me.sees("SelectionIcon"), me.sees("DesignersCupIcon"), me.sees("StarRushIcon"), me.sees("Lost")));

    private void endWith(int level)
    {
        var levels = JObject.Parse(File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "levels.json")));
        (levels["maxLevel"], levels["version"]) = (level, 100 + level);
        _life.replace("Configs/levels.json", levels.ToString());
    }
}
