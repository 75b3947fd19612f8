using Velmora.Game.Clubs.Net;
using Velmora.Game.Content;
using Velmora.Server;
using Xunit;
using static Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Server.Clubs;

/// <summary>Crystals change hands, and are never in two purses.</summary>
public sealed class GiftLedgerTests : IDisposable
{
    private readonly GameServer _server;
    private readonly Guest _ann, _friend;
    private DateTime _now = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    public GiftLedgerTests()
    {
        _server = new GameServer(new ServerOptions
        {
            contentFolder = Path.Combine(BuiltInContent.root, "Data"), utcNow = () => _now, isInsideGame = true,
        });
        (_ann, _friend) = (new Guest(_server, "Ann"), new Guest(_server, "Fay"));
        _friend.join(_ann.found("Tea"));
    }

    public void Dispose() => _server.Dispose();

    [Fact]
    public void aGiftNeverExceedsWhatTheServerKnowsOfThePurse()
    {
        Assert.False(gives(_ann, "Fay", 101));
        var (isGiven, note) = give(_ann, "Fay", 60);
        Assert.True(isGiven);
        // The game may not have paid the first one yet.
        Assert.False(gives(_ann, "Fay", 41));
        store(_ann, 40, note);
        Assert.False(gives(_ann, "Fay", 41));
        Assert.True(gives(_ann, "Fay", 40));
        // Back to what the purse was before.
        store(_ann, 100);
        Assert.Equal((false, false), (gives(_ann, "Fay", 1), gives(_friend, "Ann", 1)));
        store(_ann, 40, note);
        Assert.False(gives(_ann, "Fay", 1));
    }

    [Fact]
    public void aGiftWithoutAKeyArrivesAndCountsLikeAnyOther()
    {
        var gift = new SendResourcesCommand(_ann.deviceId, _ann.member("Fay").deviceId, 40, "") { commandKey = null };
        Assert.Equal((SUCCESS, SUCCESS, ACTION_IS_NOT_AVAILABLE), (_ann.send(gift), _ann.send(gift), _ann.send(gift)));
        Assert.Equal(2, _friend.inbox.Count);
        Assert.False(gives(_ann, "Fay", 21));
    }

    /// <summary>Inside a game the clock may be wrong, and the gift not be paid yet.</summary>
    [Fact]
    public void nobodyGivesTheSameCrystalsTwiceThoughTheClockIsMonthsAhead()
    {
        Assert.True(gives(_ann, "Fay", 60));
        _now = _now.AddDays(70);
        Assert.True(gives(_ann, "Fay", 1));
        Assert.False(gives(_ann, "Fay", 40));
    }

    /// <summary>Ann's game was lost before it had paid. Nobody else gives anything, and so the host never tidies up.</summary>
    [Theory]
    [InlineData(29, false)]
    [InlineData(31, true)]
    public void aGiftThatIsNeverPaidKeepsNobodyFromGiftsForMoreThanAMonth(int days, bool canBeGiven)
    {
        using var host = new GameServer(_server.options with { isInsideGame = false });
        var (ann, friend) = (new Guest(host, "Ann"), new Guest(host, "Fay"));
        friend.join(ann.found("Tea"));
        Assert.True(gives(ann, "Fay", 60));
        _now = _now.AddDays(days);
        Assert.Equal(canBeGiven, gives(friend, "Ann", 1));
    }

    [Fact]
    public void theTownsfolkTakeNoCrystalsSinceNobodyWouldHaveThem()
    {
        _now = _now.AddDays(1);
        var pip = _ann.club.members.First(static member => member.name is not ("Ann" or "Fay"));
        Assert.Equal(USER_NOT_FOUND, _ann.send(new SendResourcesCommand(_ann.deviceId, pip.deviceId, 1, "")));
        Assert.True(gives(_ann, "Fay", 100));
    }

    [Fact]
    public void whoSignsOutCantGiveTheCopyAwayNorFillItUp()
    {
        var laptop = signInOnLaptop();
        laptop.ask("facebookDisconnection");
        Assert.Equal(SUCCESS, laptop.join(_ann.club.groupId));
        store(laptop, 100, name: "Copy");
        Assert.Equal(3, _ann.club.members.Count);

        Assert.Equal((false, false, false, false),
            (gives(laptop, "Ann", 1), gives(laptop, "Fay", 1), gives(_ann, "Copy", 1), gives(_friend, "Copy", 1)));
        laptop.send(new AskForLivesCommand(laptop.deviceId, _ann.club.groupId));
        Assert.Equal((false, true), (_ann.member("Copy").canHelp, _friend.member("Copy").canHelp));

        // The original gives all away, and the copy takes its place.
        Assert.True(gives(_ann, "Fay", 100));
        laptop.ask("facebookConnection", new { facebookId = "f" });
        laptop.ask("uploadUserData", new
        {
            userData = new { name = "Copy", currentLevel = 40, Currencies = new { crystals = 100 } },
            forceUpdate = true, facebookId = "f"
        });
        Assert.Equal(2, _friend.club.members.Count);
        Assert.Equal((false, false), (gives(laptop, "Fay", 1), gives(_friend, "Copy", 1)));
    }

    /// <summary>The copy takes the place of a third player's progress.</summary>
    [Fact]
    public void aCopyStaysOneOnAnyAccount()
    {
        var laptop = signInOnLaptop();
        laptop.ask("facebookDisconnection");
        store(laptop, 100, name: "Copy");
        new Guest(_server, "Home").ask("facebookConnection", new { facebookId = "h" });
        laptop.ask("facebookConnection", new { facebookId = "h" });
        laptop.ask("uploadUserData", new
        {
            userData = new { name = "Copy", currentLevel = 40, Currencies = new { crystals = 100 } },
            forceUpdate = true, facebookId = "h"
        });
        laptop.join(_ann.club.groupId);
        Assert.Equal((false, false), (gives(laptop, "Fay", 1), gives(_friend, "Copy", 1)));
    }

    [Fact]
    public void whoGoesOnWithAnotherPlayersPurseOwesNothingForTheFormerOne()
    {
        var (isGiven, note) = give(_ann, "Fay", 60);
        Assert.True(isGiven);
        store(_ann, 40, note);
        new Guest(_server, "Home").ask("facebookConnection", new { facebookId = "h" });
        var held = _ann.ask("facebookConnection", new { facebookId = "h" })["data"]!["userData"]!;
        held["Currencies"]!["crystals"] = 70;
        _ann.ask("uploadUserData", new { userData = held, forceUpdate = true, facebookId = "h" });
        Assert.True(gives(_ann, "Fay", 70));
    }

    private static bool gives(Guest who, string to, int crystals) => give(who, to, crystals).isGiven;

    private static (bool isGiven, string note) give(Guest who, string to, int crystals)
    {
        var gift = new SendResourcesCommand(who.deviceId, who.member(to).deviceId, crystals, "");
        return (who.send(gift) == SUCCESS, $"sendResources/{gift.commandKey}");
    }

    private static void store(Guest who, int crystals, string? paid = null, string? name = null) => who.ask("uploadUserData",
        new
        {
            userData = new
            {
                name = name ?? who.name, currentLevel = 40, Currencies = new { crystals },
                Payments = new { paid = new[] { paid } }
            }, forceUpdate = true
        });

    private Guest signInOnLaptop()
    {
        var laptop = new Guest(_server, "Laptop");
        _ann.ask("facebookConnection", new { facebookId = "f" });
        var held = laptop.ask("facebookConnection", new { facebookId = "f" })["data"]!["userData"];
        laptop.ask("uploadUserData", new { userData = held, forceUpdate = true, facebookId = "f" });
        return laptop;
    }
}
