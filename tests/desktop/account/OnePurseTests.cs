using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Login;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Game.Events.Cup;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Match3.Boosters;
using Velmora.Server.Inbox;
using Velmora.Tests.Desktop.Events;
using Velmora.Tools.Trial;
using Xunit;
using static Velmora.Game.Events.GameEventType;
using static Velmora.Tests.Desktop.Account.Installations;
using static Velmora.Tests.Desktop.Account.SignInTests;

namespace Velmora.Tests.Desktop.Account;

/// <summary>What a player has in the end, with two real games on one account.</summary>
public sealed class OnePurseTests : IDisposable
{
    private const string WORD = "marmalade";

    private readonly Installations _world = new();

    private static string purse => JsonMapper.write(new
    {
        player.currencies,
        player.preGameBoosters,
        player.inGameBoosters,
        player.livesData.unlimitedModeEndTimeStamp,
        player.unlimitedRocketTimestamp,
        player.unlimitedGliderTimestamp,
        player.unlimitedBombTimestamp,
        player.unlimitedRainbowTimestamp,
        player.payments.promised,
    });

    private static int cups => get<IDesignersCupDataHolder>().getData().cups;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void bothInstallationsPlayOneCupAndItsPrizeIsInThePurseOnce()
    {
        offer("designersCup", "starRush");
        _world.sit("home", async game =>
        {
            get<ILevelProgression>().setCurrentLevel(5, 1);
            var me = play(game);
            await me.pickAndBegin(DesignersCup, StarRush);
            await me.winQuickly(60);
            Assert.Equal(120, cups);
            await signIn(game, "Facebook", "Ann", WORD);
            await game.gone("SaveProgressPopup");
        });
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Remote");
        });
        _world.sit("away", async game =>
        {
            await play(game).winQuickly();
            Assert.Equal(122, cups);
        });
        var (first, second, crystals) = ("", "", 0);
        _world.sit("away", async game =>
        {
            crystals = play(game).crystals;
            await play(game).comeToRest();
            first = purse;
            Assert.Equal(crystals + Prizes.crystalsOf(201), play(game).crystals);
        }, day: 4);
        _world.sit("home", async game =>
        {
            await play(game).comeToRest();
            second = purse;
        }, day: 4);
        Assert.Equal(first, second);
    }

    /// <summary>One stands before its prize while the other comes and takes it.</summary>
    [Theory]
    [InlineData(StarRush, "starRush", 25, 211)]
    [InlineData(Seahorse, "seaHorse", 15, 281)]
    [InlineData(KittyRise, "kittyRise", 4, 262)]
    public void aPrizeThatBothInstallationsSeeIsInThePurseOnce(GameEventType type, string name, int wins, int prize)
    {
        offer("designersCup", name);
        _world.sit("home", async game =>
        {
            get<ILevelProgression>().setCurrentLevel(5, 1);
            await play(game).pickAndBegin(DesignersCup, type);
            await signIn(game, "Facebook", "Ann", WORD);
            await game.gone("SaveProgressPopup");
        });
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Remote");
        });
        var owned = "";
        _world.sit("home", async game =>
        {
            var me = play(game);
            await me.comeToRest();
            await me.winQuickly(wins);
            await upload(game);
            var crystals = me.crystals;
            _world.sit("away", async other =>
            {
                await play(other).openIcon(type);
                await play(other).comeToRest();
                Assert.Equal(crystals + Prizes.crystalsOf(prize), play(other).crystals);
                await upload(other);
                owned = describe();
            });
            await me.openIcon(type);
            // The seahorses pay before they ask, so here both have moved on. The note of the race keeps it from being paid twice.
            await takeOver(me);
            Assert.Equal(owned, describe());
        });
        foreach (var installation in new[] { "away", "home" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                Assert.Equal(owned, describe());
            });
    }

    [Fact]
    public void aPrizeThatComesByLetterIsInThePurseOnceWithAllItsParts()
    {
        _world.sit("home", static game => signIn(game, "Facebook", "Ann", WORD));
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Remote");
        });
        var purses = new List<string>();
        _world.sit("away", async game =>
        {
            var (coins, crystals, hammers) = (player.currencies.coins, player.currencies.crystals,
                player.inGameBoosters.getOverallCountByType((int)InGameBoosterTypes.HAMMER));
            _world.server.actFor(get<IDeviceIdentifierProvider>().getDeviceId(), static request =>
            {
                new Mailbox(request).post(request.playerId, InboxMessageTypes.INVENTORY,
                    new InventoryMessage.Content { crystals = 7, rewardIds = [201, 202] });
                return true;
            });
            await game.seconds(2);
            Assert.Equal((coins + 350, crystals + 7 + Prizes.crystalsOf(201, 202), hammers + 4),
                (player.currencies.coins, player.currencies.crystals, player.inGameBoosters.getOverallCountByType((int)InGameBoosterTypes.HAMMER)));
            Assert.True(player.livesData.unlimitedModeEndTimeStamp > 0);
            purses.Add(purse);
        });
        foreach (var installation in new[] { "home", "away" })
            _world.sit(installation, async game =>
            {
                await game.seconds(2);
                purses.Add(purse);
            });
        Assert.Single(purses.Distinct());
    }

    /// <summary>Opens those events from the first level on.</summary>
    private void offer(params string[] events) => _world.replace("Configs/featureUnlock.json", Switches.unlock(events));

    /// <summary>Waits until the game has what was won on the other installation, and chooses that when it asks.</summary>
    internal static async Task takeOver(EventPlayer me)
    {
        GameSession.Instance!.uploadUserData(static _ => { });
        // It is shown from the lobby on.
        await me.comeToRest(() => SceneSwitcher.current == nameof(Scenes.Lobby) || me.sees(nameof(AccountConflictPopup)));
        if (me.sees(nameof(AccountConflictPopup)))
            await choose(me.game, "Remote");
        await upload(me.game);
        await me.game.seconds(1);
    }

    private static EventPlayer play(GameDriver game) => new(game, null!, static () => { });
}
