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
}
