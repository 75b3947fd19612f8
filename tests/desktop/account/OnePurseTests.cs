using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Events.Cup;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Match3.Boosters;
using Velmora.Server.Inbox;
using Velmora.Tests.Desktop.Events;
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

    public OnePurseTests()
    {
        var unlocks = Path.Combine(_world.folderOf("host"), "content", "Configs", "featureUnlock.json");
        Directory.CreateDirectory(Path.GetDirectoryName(unlocks)!);
        File.WriteAllText(unlocks, EventLife.unlock("designersCup", "starRush"));
    }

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
            Assert.Equal(crystals + 200, play(game).crystals);
        }, day: 4);
        _world.sit("home", async game =>
        {
            await play(game).comeToRest();
            second = purse;
        }, day: 4);
        Assert.Equal(first, second);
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
            Assert.Equal((coins + 850, crystals + 327, hammers + 1), (player.currencies.coins, player.currencies.crystals,
                player.inGameBoosters.getOverallCountByType((int)InGameBoosterTypes.HAMMER)));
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

    private static EventPlayer play(GameDriver game) => new(game, null!, static () => { });
}
