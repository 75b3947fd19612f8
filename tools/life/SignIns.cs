using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.Account.Social.Practice;
using Velmora.Game.App.Session;
using Velmora.Server.Accounts;

namespace Velmora.Tools.Life;

/// <summary>Signs a player in and out under "Save progress". They have one account of each kind, with the same name everywhere.</summary>
public sealed class SignIns(GameDriver game, Resident resident)
{
    private const string NAME = "Mirra", WORD = "marmalade";

    /// <summary>Seconds for which a bad line may keep them waiting.</summary>
    private const int PATIENCE = 40;

    public static bool has(LinkProvider provider) =>
        GameSession.getModel().getValue<bool>(provider == LinkProvider.facebook ? "facebook.isLoggedIn" : "signInWithApple.loggedIn");

    /// <summary>Signs out, which waits for what the server has to hear before.</summary>
    public async Task signOut(LinkProvider provider)
    {
        await press(provider == LinkProvider.facebook ? "Facebook" : "AppleSignOut");
        await wait(() => !has(provider) && !isLinked(provider));
    }

    /// <summary>Ends when the player is signed in, is asked which progress to keep, or has waited for long.</summary>
    public async Task signIn(LinkProvider provider)
    {
        await press(provider == LinkProvider.facebook ? "Facebook" : "AppleSignIn");
        await wait(() => game.world.find<PracticeAccountPopup>() is { letsPressesIn: true });
        // Without a line there is nothing to sign in with.
        if (game.world.find<PracticeAccountPopup>() == null)
            return;
        await game.tap("AccountName");
        await game.press(Key.A, KeyModifiers.Control);
        await game.type(NAME);
        await game.press(Key.Enter);
        await game.type(WORD);
        await game.tap("SignIn");
        await waitForSignIn(provider);
    }

    /// <summary>Answers with which progress to go on, and ends like the sign-in itself.</summary>
    public async Task choose(LinkProvider provider, bool keepsOwn)
    {
        await Installations.choose(game, keepsOwn);
        await waitForSignIn(provider);
    }

    private Task waitForSignIn(LinkProvider provider) => wait(() => has(provider) && isLinked(provider) || Installations.isAsked);

    private static bool isLinked(LinkProvider provider) =>
        DesktopGame.server!.accounts.findUser(new DeviceIdentifierProvider().getDeviceId()) is { } user
        && (provider == LinkProvider.facebook ? user.facebookId : user.appleId) != "";

    private async Task press(string button)
    {
        SceneObject? found = null;
        while (found == null)
        {
            // What an earlier sign-in has brought may come between.
            await resident.comeToPlay();
            var popup = GameSession.Instance!.getPopupManager().showPopup<SaveProgressPopup>()!;
            await game.until(() => popup.isDestroyed || popup.letsPressesIn, "the ways of signing in");
            found = game.reachable(button);
        }
        await game.tap(found);
    }

    private async Task wait(Func<bool> condition)
    {
        for (var second = 0; second < PATIENCE && !condition(); second++)
            await game.seconds(1);
    }
}
