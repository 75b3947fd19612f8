/*
 * Covers two duties of the Facebook login: giving a nameless player the name from their profile,
 * and repeating a sign-out that a host has not yet acknowledged. The first runs a login against a
 * simulated Facebook and reads the player's name. The second builds a new service for each start
 * of the game, switching the static server addresses first, while one proxy for the server API
 * lives through all starts and counts the sign-outs it answers.
 */
using System.Reflection;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Game.Economy;
using Xunit;

namespace Velmora.Tests.Game.Account.Social;

public sealed class FacebookLoginServiceTests
{
    /// <summary>
    /// Null and empty both count as having no name. The parts are joined by a space that stays when
    /// the last name is missing, giving "Ann ", while a profile with neither gives an empty name
    /// and no lone space.
    /// </summary>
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
        // A missing part is left out of the profile altogether, not stored as null.
        foreach (var (key, name) in new[] { ("first_name", first), ("last_name", last) })
            if (name != null)
                facebook.profile[key] = name;
        // The connection checker answers true, so that the login goes ahead.
        var service = new FacebookLoginService(CallNotes.create<IConnectionChecker>([], static _ => true),
            new FacebookManager(facebook), CallNotes.create<IClientServerAPI>([]),
            static () => CallNotes.create<IPopupManager>([]), purse.progress);

        service.login(static () => { });

        Assert.Equal(expected, purse.progress.player.name);
    }

    /// <summary>
    /// The game is closed before the friend's host has heard of the sign-out, and started on the player's own one first. There they may sign out,
    /// too, and neither hears of it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aSignOutIsMadeUpForOnEachHostThatHasNotHeardOfIt(bool signsOutOfBoth)
    {
        using var purse = new Purse();
        var api = DispatchProxy.Create<IClientServerAPI, Line>();
        // The proxy is both the interface and a Line, so the cast reaches its switch and counter.
        var line = (Line)(object)api;
        // The line is still closed, so this sign-out is never acknowledged and stays owed to
        // "friends".
        start("friends").logout(static () => { });
        if (signsOutOfBoth)
            start("own").logout(static () => { });
        line.isOpen = true;
        // Starting on "own" first shows that debts are kept per host: it hears of a sign-out only
        // if one was made there, and that must not settle the one for "friends".
        Assert.Equal(signsOutOfBoth, hears("own"));
        Assert.True(hears("friends"));
        // Once acknowledged, a sign-out is not sent again to either host.
        Assert.False(hears("own") || hears("friends"));

        // Starts the game on the host and tells by the counter whether finishing up led to an
        // answered sign-out.
        bool hears(string host)
        {
            var before = line.signOuts;
            start(host).finishSignOut();
            return line.signOuts > before;
        }

        // The addresses are set before the service is made, so it belongs to this host. As
        // services are not reused, an owed sign-out must be remembered outside them.
        FacebookLoginService start(string host)
        {
            EnvironmentLinks.addresses = new ServerAddresses { DEV = { SOCKET_API = host } };
            return new FacebookLoginService(CallNotes.create<IConnectionChecker>([]), new FacebookManager(new SimulatedGame.SimulatedFacebook()),
                api, static () => CallNotes.create<IPopupManager>([]), purse.progress);
        }
    }

    /// <summary>Answers each sign-out while it is open.</summary>
    public class Line : DispatchProxy
    {
        internal bool isOpen { get; set; }

        internal int signOuts { get; private set; }

        /// <summary>
        /// Calls on the interface all arrive here. While closed, or for other methods, nothing is
        /// counted and no callback runs, which is how an unheard sign-out looks to the service.
        /// </summary>
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            if (!isOpen || targetMethod!.Name != nameof(IClientServerAPI.sendFacebookDisconnectionCommand))
                return null;
            signOuts++;
            ((Action)args![0]!)();
            return null;
        }
    }
}
