using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Luck;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Server.Clubs;
using Velmora.Tools.Trial;
using Xunit;
using static Velmora.Game.Events.GameEventType;
using static Velmora.Tests.Desktop.Account.Installations;
using static Velmora.Tests.Desktop.Account.SignInTests;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Desktop.Account;

/// <summary>
/// Ann's home is on a laptop and a desktop. She leaves it for a while, and what was paid for or won by then is there when she comes back: once,
/// and on both.
/// </summary>
public sealed class ReturnTests : IDisposable
{
    private const int CUP_PRIZE = 201, RUSH_PRIZE = 211;

    private readonly Installations _world = new();
    private FlakyLine _line = null!;
    private string _owned = "";
    private string _friend = "Fay";
    private int _cups;

    public ReturnTests()
    {
        prepareHost();
        _world.sit("laptop", static async game =>
        {
            get<ILevelProgression>().setCurrentLevel(40, 1);
            get<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 5000);
            var me = play(game);
            await me.pickAndBegin(DesignersCup, StarRush);
            await signIn(game, "Facebook", "Ann", "marmalade");
            await game.gone("SaveProgressPopup");
            await upload(game);
        });
        _world.sit("desktop", static async game =>
        {
            await signIn(game, "Facebook", "Ann", "marmalade");
            await choose(game, "Remote");
        });
    }

    private static int cups => get<IDesignersCupDataHolder>().getData().cups;

    private static int turns => GameSession.getModel().tryToGetValue<int>("limitedTimeGenerator.rewardsLeft", out var left) ? left : 0;

    public void Dispose() => _world.Dispose();

    /// <summary>The laptop goes on with the cup, and has used up one turn of three that were paid for.</summary>
    [Theory]
    [InlineData("Local")]
    [InlineData("Remote")]
    public void whoSignsOutAndInAgainFindsTheCupAndTheGenerator(string choice)
    {
        _world.sit("laptop", static async game =>
        {
            await play(game).winQuickly(20);
            await buyGenerator(game);
            get<ILimitedTimeGeneratorManager>().claimReward(null);
            await play(game).comeToRest();
            await upload(game);
        });
        _world.sit("desktop", signOut, hour: 2);
        _world.sit("laptop", async game =>
        {
            await play(game).winQuickly(10);
            _cups = cups;
            get<ICurrencyManager>().add(CurrencyTypes.ANIMATION_CREDITS, 1);
            await upload(game);
        }, hour: 3);
        _world.sit("desktop", async game =>
        {
            Assert.Equal(0, turns);
            await play(game).comeToRest();
            if (choice == "Local")
                await upload(game);
            await signIn(game, "Facebook", "Ann", "marmalade");
            await game.shown("AccountConflictPopup");
            // Both panels look the same.
            Assert.Contains(game.find<AccountConflictPopup>().sceneObject.getAllInChildren<Label>(),
                label => label.text.StartsWith($"You last played on {(choice == "Local" ? "this" : "another")} computer."));
            await picture(game, "lookAlike");
            await choose(game, choice);
        }, hour: 4);
        foreach (var installation in new[] { "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await game.seconds(1);
                Assert.Equal((_cups, 2), (cups, turns));
            });
        sharePrize();
    }

    /// <summary>On both by turns, and each time the answers to the sign-out and to the choice are lost.</summary>
    [Fact]
    public void whoSignsOutAndInTenTimesHasTheirHomeAndLeavesNoOtherBehind()
    {
        var (credits, lost) = (0, new HashSet<string>());
        for (var time = 0; time < 10; time++)
            _world.sit(time % 2 == 0 ? "desktop" : "laptop", async game =>
            {
                game.expectError("faced disconnect");
                await play(game).comeToRest();
                if (time == 0)
                    credits = player.currencies.animationCredits;
                get<ICurrencyManager>().add(CurrencyTypes.ANIMATION_CREDITS, 1);
                await upload(game);
                _owned = describe();
                _line.loses = command => command is FacebookDisconnectionCommand.name or UploadUserDataCommand.name && lost.Add(command);
                await signOut(game);
                await game.seconds(5);
                Assert.Equal(2, countAccounts());
                await signIn(game, "Facebook", "Ann", "marmalade");
                await game.shown("AccountConflictPopup");
                lost.Clear();
                await choose(game, time % 4 < 2 ? "Local" : "Remote");
                await game.seconds(5);
                Assert.Equal((UploadUserDataCommand.name, 1), (string.Join(' ', lost), countAccounts()));
            }, onStarted: _ => _line = FlakyLine.plug());
        foreach (var installation in new[] { "desktop", "laptop" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                Assert.Equal((credits + 10, _owned), (player.currencies.animationCredits, describe()));
            });

        int countAccounts() => _world.server.database.query("SELECT id FROM account").Count;
    }

    /// <summary>Unless the laptop has been given something meanwhile that neither panel shows.</summary>
    [Theory]
    [InlineData(false, "Same")]
    [InlineData(true, "LastElsewhere")]
    public void whoSignsOutAndInAgainIsToldWhetherAnythingDiffers(bool hasMoreElsewhere, string question)
    {
        _world.sit("desktop", signOut);
        if (hasMoreElsewhere)
            _world.sit("laptop", static async game =>
            {
                await play(game).comeToRest();
                player.currencyMultiplierData.timerEndTs[CurrencyTypes.COINS] = PlayerTime.now + 100_000;
                await upload(game);
            }, hour: 2);
        _world.sit("desktop", async game =>
        {
            await play(game).comeToRest();
            await signIn(game, "Facebook", "Ann", "marmalade");
            Assert.NotNull(await game.shown("AccountConflictPopup/Panel/Body/" + question));
            await picture(game, question);
        }, hour: 3);
    }

    /// <summary>
    /// The desktop has never heard what its cup was worth, or could not even ask. It is signed out at once, or closed and signed out later.
    /// </summary>
    [Theory]
    [InlineData("Local", false, true)]
    [InlineData("Remote", false, true)]
    [InlineData("Local", false, false)]
    [InlineData("Remote", false, false)]
    [InlineData("Local", true, true)]
    [InlineData("Remote", true, true)]
    public void whoSignsOutWhileAPrizeIsOnItsWayHasItThereAndBack(string choice, bool isClosedFirst, bool hasArrived)
    {
        var crystals = 0;
        _world.sit("laptop", static game => play(game).winQuickly(60));
        _world.sit("desktop", async game =>
        {
            game.expectError("faced disconnect");
            crystals = player.currencies.crystals;
            _line.takes = static command => command == ClaimDesignersCupEventRewardCommand.name ? 1000 : 0;
            _line.swallows = command => !hasArrived && command == ClaimDesignersCupEventRewardCommand.name;
            await play(game).comeToRest(() => _line.sent.Exists(static text => text.Contains(ClaimDesignersCupEventRewardCommand.name)));
            await game.seconds(1);
            Assert.Equal(crystals, player.currencies.crystals);
            if (isClosedFirst)
                return;
            await play(game).comeToRest();
            (_line.takes, _line.swallows) = (static _ => 0, static _ => false);
            await signOut(game);
        }, day: 4, onStarted: _ => _line = FlakyLine.plug());
        _world.sit("desktop", async game =>
        {
            if (isClosedFirst)
                await signOut(game);
            await game.seconds(2);
            Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
            await comeBack(game, choice);
        }, day: 4);
        // The race was won too. Its prize waits to be fetched, or has come by letter.
        _world.sit("laptop", async game =>
        {
            await play(game).comeToRest();
            if (play(game).sees("StarRushIcon"))
                await play(game).openIcon(StarRush);
            await play(game).comeToRest();
            await upload(game);
        }, day: 4);
        seeOnBoth(() => Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE, RUSH_PRIZE), player.currencies.crystals));
    }

    /// <summary>
    /// The desktop has not even heard at its sign-out what its cup was worth, and it never comes back. It is closed at once, or after a while.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void whatWasClaimedByWhoIsGoneComesToThoseWhoStay(int secondsOpen)
    {
        var crystals = 0;
        _world.sit("laptop", static game => play(game).winQuickly(60));
        _world.sit("desktop", async game =>
        {
            crystals = player.currencies.crystals;
            game.expectError("The server does not answer");
            _line.takes = static command => command == ClaimDesignersCupEventRewardCommand.name ? 1000 : 0;
            await play(game).comeToRest(() => _line.sent.Exists(static text => text.Contains(ClaimDesignersCupEventRewardCommand.name)));
            await play(game).comeToRest();
            await signOut(game);
            await game.seconds(secondsOpen);
            Assert.Equal(crystals, player.currencies.crystals);
        }, day: 4, onStarted: _ => _line = FlakyLine.plug());
        for (var evening = 0; evening < 2; evening++)
            _world.sit("laptop", async game =>
            {
                await play(game).comeToRest();
                Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
                Assert.Empty(player.payments.claims);
                await upload(game);
            }, day: 4);
    }

    /// <summary>Ann has given crystals away on the desktop, and no server has heard of it when she signs out there for good.</summary>
    [Fact]
    public void whatWasGivenByWhoIsGoneIsPaidByThoseWhoStay()
    {
        var crystals = 0;
        _world.sit("laptop", async game =>
        {
            await play(game).comeToRest();
            await meetFriend(game);
            await upload(game);
        });
        _world.sit("desktop", async game =>
        {
            await play(game).comeToRest();
            crystals = player.currencies.crystals;
            game.expectError("The server does not answer");
            _line.swallows = static command => command == SendResourcesCommand.name;
            give(30, static _ => { });
            await game.seconds(1);
            await signOut(game);
            await game.seconds(100);
            Assert.Equal(crystals, player.currencies.crystals);
        }, onStarted: _ => _line = FlakyLine.plug());
        _world.sit("laptop", async game =>
        {
            await play(game).comeToRest();
            Assert.Equal((crystals - 30, 1), (player.currencies.crystals, new Guest(_world.server, _friend).inbox.Count));
            Assert.Empty(player.payments.claims);
        });
    }

    /// <summary>Bob takes his own home on Ann's desktop, which has not heard yet what her cup was worth.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aPrizeOnItsWayStaysWithItsHomeWhenSomebodyElseSitsDown(bool isSignedOutFirst)
    {
        var (anns, bobs) = (0, 0);
        _world.sit("bobs", async game =>
        {
            await signIn(game, "AppleSignIn", "Bob", "marmalade");
            await upload(game);
            bobs = player.currencies.crystals;
        });
        _world.sit("laptop", static game => play(game).winQuickly(60));
        _world.sit("desktop", async game =>
        {
            game.expectError("The server does not answer");
            anns = player.currencies.crystals;
            _line.takes = static command => command == ClaimDesignersCupEventRewardCommand.name ? 1000 : 0;
            await play(game).comeToRest(() => _line.sent.Exists(static text => text.Contains(ClaimDesignersCupEventRewardCommand.name)));
            await play(game).comeToRest();
            if (isSignedOutFirst)
            {
                await signOut(game);
                await game.seconds(90);
            }
            _line.takes = static _ => 0;
            await comeBack(game, "Remote", "AppleSignIn", "Bob");
            await game.seconds(100);
            Assert.Equal(bobs, player.currencies.crystals);
        }, day: 4, onStarted: _ => _line = FlakyLine.plug());
        _world.sit("laptop", async game =>
        {
            await play(game).comeToRest();
            Assert.Equal(anns + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
        }, day: 4);
    }

    /// <summary>
    /// A friend's host is switched off in the middle of an evening, and Ann goes on with her own. Before that she has won three levels, paid
    /// for a generator and given crystals away, and heard of none of it.
    /// </summary>
    [Fact]
    public void whoPlaysOnAnotherHostMeanwhileFindsAllThatWasOpenOnTheFirst()
    {
        var crystals = 0;
        _world.sit("laptop", async game =>
        {
            await meetFriend(game);
            await play(game).winQuickly();
            (_cups, crystals) = (cups, player.currencies.crystals);
            _line.takes = static command => command == SendResourcesCommand.name ? 1000 : 0;
            give(40, static _ => { });
            await game.seconds(1);
            _line.swallows = static _ => true;
            await play(game).winQuickly(3);
            await buyGenerator(game);
        }, onStarted: _ => _line = FlakyLine.plug());
        _world.host = "own";
        prepareHost();
        for (var evening = 0; evening < 2; evening++)
            _world.sit("laptop", async game =>
            {
                await play(game).winQuickly();
                Assert.Equal((crystals, 0), (player.currencies.crystals, turns));
                await upload(game);
            });
        _world.host = "host";
        foreach (var installation in new[] { "laptop", "desktop", "laptop" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                Assert.Equal((_cups * 4, 3, crystals - 40), (cups, turns, player.currencies.crystals));
                await upload(game);
            });
    }

    /// <summary>
    /// The desktop has left with a copy when Ann gives crystals away on the laptop. Then one of them comes back, or the laptop goes on with Bob's
    /// home. Whichever purse stays, the gift was paid from it, and more can be given.
    /// </summary>
    [Theory]
    [InlineData("the desktop comes back", "Local")]
    [InlineData("the desktop comes back", "Remote")]
    [InlineData("both change to Apple", "Local")]
    [InlineData("both change to Apple", "Remote")]
    [InlineData("the laptop takes Bob's home", "Remote")]
    public void whatWasGivenToAFriendIsInNoOtherPurse(string way, string choice)
    {
        var crystals = 0;
        if (way == "the laptop takes Bob's home")
            _world.sit("bobs", static async game =>
            {
                await signIn(game, "AppleSignIn", "Bob", "marmalade");
                await upload(game);
            });
        _world.sit("laptop", async game =>
        {
            await meetFriend(game);
            crystals = player.currencies.crystals;
            await upload(game);
        });
        _world.sit("desktop", async game =>
        {
            await signOut(game);
            await play(game).comeToRest();
            if (way == "both change to Apple")
                await signIn(game, "AppleSignIn", "Ann", "marmalade");
            await game.seconds(1);
            Assert.Equal(crystals, player.currencies.crystals);
        });
        _world.sit("laptop", async game =>
        {
            Assert.Equal(StatusCode.SUCCESS, await giveAndHear(game, 40));
            await upload(game);
            if (way == "the laptop takes Bob's home")
            {
                await signIn(game, "AppleSignIn", "Bob", "marmalade");
                await choose(game, choice);
            }
            else if (way == "both change to Apple")
            {
                await signOut(game);
                await comeBack(game, choice, "AppleSignIn");
            }
        });
        if (way == "the desktop comes back")
            _world.sit("desktop", game => comeBack(game, choice));
        _world.sit("desktop", async game =>
        {
            await play(game).comeToRest();
            Assert.Equal(crystals - 40, player.currencies.crystals);
            await upload(game);
            if (way == "the laptop takes Bob's home")
            {
                // The club has gone with the laptop.
                _friend = "Gil";
                await meetFriend(game);
            }
            Assert.Equal(StatusCode.SUCCESS, await giveAndHear(game, 10));
            Assert.Equal(crystals - 50, player.currencies.crystals);
        });
    }

    /// <summary>
    /// The desktop has left with a copy when Ann gives crystals away on the laptop. When it comes back, the host has forgotten what it answered
    /// then, and her friend returns the gift.
    /// </summary>
    [Theory]
    [InlineData("Local")]
    [InlineData("Remote")]
    public void whoComesBackAfterAMonthHasPaidForTheGiftAndCanBeGivenOne(string choice)
    {
        const int A_MONTH_LATER = 40;
        var crystals = 0;
        _world.isShared = true;
        _world.sit("laptop", async game =>
        {
            player.name = "Ann";
            await meetFriend(game);
            crystals = player.currencies.crystals;
            await upload(game);
        });
        _world.sit("desktop", signOut);
        _world.sit("laptop", async game =>
        {
            Assert.Equal(StatusCode.SUCCESS, await giveAndHear(game, 40));
            await upload(game);
        });
        _world.sit("laptop", async game =>
        {
            // Whoever does anything lets the host forget some of what is too old.
            new Guest(_world.server, "Gil").found("Coffee");
            await play(game).winQuickly();
            await upload(game);
            crystals = player.currencies.crystals;
        }, day: A_MONTH_LATER);
        _world.sit("desktop", game => comeBack(game, choice), day: A_MONTH_LATER);
        for (var evening = 0; evening < 2; evening++)
            foreach (var installation in new[] { "desktop", "laptop" })
                _world.sit(installation, async game =>
                {
                    await play(game).comeToRest();
                    Assert.Equal(crystals, player.currencies.crystals);
                    await upload(game);
                }, day: A_MONTH_LATER);
        _world.sit("desktop", async game =>
        {
            var friend = new Guest(_world.server, _friend);
            Assert.Equal(StatusCode.SUCCESS, friend.send(new SendResourcesCommand(friend.deviceId, friend.member("Ann").deviceId, 40, "")));
            await game.frames();
        }, day: A_MONTH_LATER);
    }

    /// <summary>The laptop loses three levels over a silent line and is closed. Some days later the desktop is given free lives, with all of its own there.</summary>
    [Fact]
    public void whoComesBackAfterDaysFindsAllLives()
    {
        _world.sit("laptop", async game =>
        {
            await play(game).comeToRest();
            _line.swallows = static _ => true;
            for (var level = 0; level < 3; level++)
                get<ILivesManager>().removeLife();
            await game.seconds(1);
            Assert.Equal(2, player.livesData.lives);
        }, onStarted: _ => _line = FlakyLine.plug());
        _world.sit("desktop", static async game =>
        {
            await play(game).comeToRest();
            get<ILivesManager>().setUnlimitedLives(15);
            await upload(game);
        }, day: 4);
        foreach (var installation in new[] { "laptop", "desktop", "laptop" })
            _world.sit(installation, static async game =>
            {
                await play(game).comeToRest();
                Assert.Equal(5, get<ILivesManager>().getLives());
                await upload(game);
            }, day: 4);
    }

    /// <summary>
    /// The laptop and a new computer have each won a prize and given crystals to a friend, and have heard of neither when Ann signs in on the
    /// new one. Whichever home stays has both prizes, and pays only what was given from it.
    /// </summary>
    [Theory]
    [InlineData("Local")]
    [InlineData("Remote")]
    public void whicheverHomeStaysHasThePrizesOfBothAndPaysItsOwnGift(string choice)
    {
        var (annsCrystals, newCrystals) = (0, 0);
        _world.sit("laptop", async game => annsCrystals = await winAndGive(game, 40), onStarted: _ => _line = FlakyLine.plug());
        _friend = "Gil";
        _world.sit("new", async game =>
        {
            get<ILevelProgression>().setCurrentLevel(12, 1);
            get<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 1000);
            newCrystals = await winAndGive(game, 30);
            await signIn(game, "Facebook", "Ann", "marmalade");
            await choose(game, choice);
            _line.takes = static _ => 0;
            await game.seconds(SocketCommandSender.PATIENCE + 5);
        }, onStarted: _ => _line = FlakyLine.plug());
        foreach (var installation in new[] { "new", "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                Assert.Equal((choice == "Local" ? newCrystals - 30 : annsCrystals - 40) + 2 * Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
                Assert.Empty(player.payments.claims);
            });
    }

    private static EventPlayer play(GameDriver game) => new(game, null!, static () => { });

    private static async Task signOut(GameDriver game)
    {
        await game.tap("WalletBar/Settings");
        await game.tap("SaveProgress");
        await game.tap("SaveProgressPopup/Panel/Body/Facebook");
        await game.seconds(2);
    }

    private static async Task comeBack(GameDriver game, string choice, string button = "Facebook", string name = "Ann")
    {
        await play(game).comeToRest();
        await signIn(game, button, name, "marmalade");
        await choose(game, choice);
    }

    private static async Task buyGenerator(GameDriver game)
    {
        ((PracticeStore)get<IStore>()).answer = PracticeAnswer.Sell;
        get<ILimitedTimeGeneratorManager>().buyGenerator(0);
        await game.seconds(2);
        await play(game).comeToRest();
    }

    /// <summary>The server hands over a prize and a gift, and the game doesn't hear of it.</summary>
    /// <returns>The crystals before.</returns>
    private async Task<int> winAndGive(GameDriver game, int crystals)
    {
        await play(game).comeToRest();
        await meetFriend(game);
        await upload(game);
        var before = player.currencies.crystals;
        _line.takes = static command => command is ClaimDailyLuckCommand.name or SendResourcesCommand.name ? 1000 : 0;
        get<IRewardClaims>().claim(new ClaimDailyLuckCommand(Club.myId), "luck of " + _friend, new Prize(CUP_PRIZE, RewardTypes.DAILY_LUCK)).forget();
        give(crystals, static _ => { });
        await game.seconds(1);
        await upload(game);
        Assert.Equal((before, 2), (player.currencies.crystals, player.payments.claims.Count));
        return before;
    }

    /// <summary>Founds a club with a friend in it.</summary>
    private async Task meetFriend(GameDriver game)
    {
        await get<ICommandSender>().sendCommandAsync(new CreateGroupCommand(Club.myId, "Tea", "", 2, true, 1, ""));
        var club = (await get<ICommandSender>().askAsync<GetUserGroupCommand.Response>(new GetUserGroupCommand(Club.myId))).data!;
        new Guest(_world.server, _friend).join(club.groupId);
        await game.seconds(1);
    }

    private void give(int crystals, Action<StatusCode> onReply) => giveTo(crystals, onReply).forget();

    private async Task giveTo(int crystals, Action<StatusCode> onReply)
    {
        var fay = (await get<ICommandSender>().askAsync<GetUserGroupCommand.Response>(new GetUserGroupCommand(Club.myId))).data!.members.Single(one => one.name == _friend);
        get<ClubPayments>().send(new SendResourcesCommand(Club.myId, fay.deviceId, crystals, ""), onReply, static _ => { });
    }

    private async Task<StatusCode?> giveAndHear(GameDriver game, int crystals)
    {
        StatusCode? status = null;
        give(crystals, answer => status = answer);
        await game.until(() => status != null, "the answer to a gift");
        return status;
    }

    private void prepareHost()
    {
        _world.replace("Configs/featureUnlock.json", Switches.unlock("designersCup", "starRush", "generator", "groups", "clubsIcon"));
        _world.replace("Configs/generator.json",
            """{"name": "generator", "version": 1000, "generators": [{"rewardId": 381, "packName": "Generator1", "rewardsLimit": 3}]}""");
    }

    private void sharePrize()
    {
        var crystals = 0;
        _world.sit("laptop", async game =>
        {
            crystals = player.currencies.crystals;
            await play(game).comeToRest();
            Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
        }, day: 4);
        seeOnBoth(() => Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals));
    }

    private void seeOnBoth(Action look)
    {
        foreach (var installation in new[] { "desktop", "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                look();
                await upload(game);
                _owned = installation == "laptop" ? describe() : _owned;
                if (_owned != "")
                    Assert.Equal(_owned, describe());
            }, day: 4);
    }
}
