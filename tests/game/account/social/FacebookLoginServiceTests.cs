using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Game.Economy;
using Xunit;

namespace Velmora.Tests.Game.Account.Social;

public sealed class FacebookLoginServiceTests
{
    [Theory]
    [InlineData(null, "Ann", "Lee", "Ann Lee")]
    [InlineData("", "Ann", null, "Ann ")]
    [InlineData("", null, null, "")]
    [InlineData("Captain", "Ann", "Lee", "Captain")]
    public void onlyAPlayerWithoutANameGetsTheOneOfTheirProfile(string? own, string? first, string? last, string expected)
    {
        using var purse = new Purse();
        purse.progress.player.name = own;
        var facebook = new SimulatedGame.SimulatedFacebook();
        foreach (var (key, name) in new[] { ("first_name", first), ("last_name", last) })
            if (name != null)
                facebook.profile[key] = name;
        var service = new FacebookLoginService(CallNotes.create<IConnectionChecker>([], static _ => true),
            new FacebookManager(facebook), CallNotes.create<IClientServerAPI>([]),
            static () => CallNotes.create<IPopupManager>([]), purse.progress);

        service.login(static () => { });

        Assert.Equal(expected, purse.progress.player.name);
    }

    /// <summary>The game is closed before the friend's host has heard of the sign-out, and started on the player's own one first.</summary>
    [Fact]
    public void aSignOutIsMadeUpForOnTheHostThatHasNotHeardOfIt()
    {
        using var purse = new Purse();
        var told = new List<string>();
        start("friends").logout(static () => { });
        told.Clear();
        start("own").finishSignOut();
        Assert.Empty(told);
        start("friends").finishSignOut();
        Assert.Equal(["IClientServerAPI.sendFacebookDisconnectionCommand"], told);

        FacebookLoginService start(string host)
        {
            EnvironmentLinks.addresses = new ServerAddresses { DEV = { SOCKET_API = host } };
            return new FacebookLoginService(CallNotes.create<IConnectionChecker>([]), new FacebookManager(new SimulatedGame.SimulatedFacebook()),
                CallNotes.create<IClientServerAPI>(told), static () => CallNotes.create<IPopupManager>([]), purse.progress);
        }
    }
}
