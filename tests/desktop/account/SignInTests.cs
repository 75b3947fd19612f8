/*
 * Plays signing in and out with Facebook and Apple, from the popups down to the host, each test as
 * a row of sittings on named installations. An installation keeps its state from one sitting to
 * the next, and the installations of a test meet on the same host, so a later sitting shows what
 * an earlier one has really left there. signIn and choose go through the screens, countLinked asks
 * the host who belongs together, and isSignedIn reads what the game itself believes. Tests that
 * disturb the connection plug in a FlakyLine as the sitting starts and change its rules during the
 * story.
 */
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Social;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Economy;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop.Events;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;

namespace Velmora.Tests.Desktop.Account;

public sealed class SignInTests : IDisposable
{
    /// <summary>
    /// The first test searches the whole log for this word, so it has to be one that the game would
    /// not write of its own accord.
    /// </summary>
    private const string WORD = "marmalade";

    /// <summary>
    /// xUnit makes a new instance for each case, so no case finds the installations or accounts of
    /// another.
    /// </summary>
    private readonly Installations _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData("Facebook")]
    [InlineData("AppleSignIn")]
    public void progressMovesToAnotherInstallationAndNobodyElseCanTakeIt(string button)
    {
        // Set in the first sitting and compared in the later ones: whoever takes the account over
        // must end up with the very same id.
        var id = "";
        _world.sit("home", async game =>
        {
            get<ILevelProgression>().setCurrentLevel(5, 1);
            get<ICurrencyManager>().add(CurrencyTypes.COINS, 777);
            await signIn(game, button, "Ann", WORD);
            await game.until(static () => ownId != "", "the sign-in");
            id = ownId;
            var reported = Assert.Single(await waitForLoginEvent(game)).ToString();
            // Whatever a reply calls it.
            Log.info($"{{\"author\":\"{id}\"}}");
            // Only the last 20 characters are looked for, so an id that was logged without its
            // beginning is found as well. An id shorter than that would throw here.
            Assert.DoesNotContain(id[^20..], reported + string.Concat(game.log));
            Assert.DoesNotContain(WORD, string.Concat(game.log));
        });
        _world.sit("stranger", async game =>
        {
            // The right name with a wrong word leads to an account of its own: no conflict, and
            // the level stays at 1. It is still a login, the second one stored in this test.
            await signIn(game, button, "Ann", WORD + "s");
            await waitForLoginEvent(game, 2);
            Assert.Null(game.world.find<AccountConflictPopup>());
            Assert.Equal(1, player.currentLevel);
        });
        _world.sit("away", async game =>
        {
            // The space and the small letter are on purpose: " ann" has to reach the account that
            // "Ann" has made.
            await signIn(game, button, " ann", WORD);
            // Nothing is chosen beforehand, so Confirm stays dead until one of the two sides has
            // been tapped.
            Assert.False((await game.shown("AccountConflictPopup/Panel/Body/Confirm")).get<Button>()!.interactable);
            await game.tap("AccountConflictPopup/Panel/Body/Remote");
            await picture(game, "conflict" + button);
            await game.tap("Confirm");
            // Taking over the remote progress loads the lobby anew. The scene's name alone is not
            // enough, as its buttons may not be there yet.
            await game.until(static () => SceneSwitcher.current == nameof(Scenes.Lobby) && World.current.find("Play") != null, "the lobby");
            await waitForLoginEvent(game, 3);
            Assert.Equal((5, id), (player.currentLevel, ownId));

            await game.gone("SceneTransitionScreen");
            await game.seconds(1.5f);
            Assert.Null(game.world.find("SaveProgress"));
            await game.tap("Play");
            await game.until(static () => RoomSceneManager.findInstance() is { isRoomInited: true }, "the room");
            await game.gone("SceneTransitionScreen");
            await picture(game, "moved" + button);
            await RoomGame.enterLevel(game);
            Assert.Equal(5, RoomGame.level.levelModel.levelId);
            // Won on the second installation and uploaded before the sitting ends, so that the
            // first one can find level 6 at its next start.
            get<ILevelProgression>().setCurrentLevel(6, 1);
            await RoomGame.level.surroundings.uploadProgress();
        });
        _world.sit("home", async game =>
        {
            Assert.Equal((6, id), (player.currentLevel, ownId));
            Assert.Equal(2, await countLinked(game));

            await openSaveProgress(game);
            // Facebook has one button for both directions, Apple a separate one for signing out.
            // Either way the installation is alone again afterwards and keeps the level it has
            // reached.
            await game.tap(button == "Facebook" ? "SaveProgressPopup/Panel/Body/Facebook" : "AppleSignOut");
            await game.seconds(1);
            Assert.Equal((1, 6), (await countLinked(game), player.currentLevel));
        });
    }

    [Fact]
    public void aSignInThatWasKilledBeforeTheChoiceIsGoneAtTheNextStartAndHasTakenNothing()
    {
        _world.sit("home", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await game.gone("SaveProgressPopup");
        });
        // The sitting ends with the conflict popup still open, which stands for a game that was
        // killed before the player had chosen.
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await game.shown("AccountConflictPopup");
        });
        _world.sit("away", async game =>
        {
            Assert.Equal("", ownId);
            // A forced upload gives a half-made link the chance to reach the host after all. A
            // count of 1 shows that the player is still alone.
            GameSession.Instance!.uploadUserData(static _ => { }, force: true);
            await game.seconds(1);
            Assert.Equal(1, await countLinked(game));
        });
    }

    [Fact]
    public void aSignOutThatTheServerHasNotHeardOfIsMadeUpForAtTheNextStart()
    {
        // Filled in by onStarted, which runs before the story. The lambdas share the variable, so
        // the story sees the plugged line and not null.
        FlakyLine line = null!;
        _world.sit("home", static game => signIn(game, "Facebook", "Ann", WORD));
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await game.tap("AccountConflictPopup/Panel/Body/Remote");
            await game.tap("Confirm");
            await waitForLoginEvent(game, 2);
            Assert.Equal(2, await countLinked(game));
        });
        _world.sit("away", async game =>
        {
            (line.loses, line.staysDown) = (static _ => true, true);
            game.expectError("faced disconnect");
            // The upload is only there to give the line a reply to lose. Waiting for the loss
            // makes sure that the sign-out below happens when the connection is already down.
            GameSession.Instance!.uploadUserData(static _ => { });
            await game.until(() => line.lostReplies > 0, "the line to drop");
            await openSaveProgress(game);
            await game.tap("SaveProgressPopup/Panel/Body/Facebook");
            Assert.Equal("", ownId);
        }, onStarted: _ => line = FlakyLine.plug());
        // This sitting has an undisturbed line, so the missed sign-out can be delivered: the count
        // falls from 2 to 1. Level 9 is then uploaded for this player alone, and "home" must still
        // be at level 1 in the last sitting.
        _world.sit("away", static async game =>
        {
            Assert.Equal(1, await countLinked(game));
            get<ILevelProgression>().setCurrentLevel(9, 1);
            GameSession.Instance!.uploadUserData(static _ => { });
            await game.seconds(1);
        });
        _world.sit("home", static async game =>
        {
            Assert.Equal(1, player.currentLevel);
            await game.frames();
        });
    }

    /// <summary>The line stands, and nobody answers on it. A loading screen covers everything until the player is signed out.</summary>
    [Fact]
    public void whoSignsOutOverASilentLineIsNotKeptWaiting()
    {
        FlakyLine line = null!;
        _world.sit("home", static game => signIn(game, "AppleSignIn", "Ann", WORD));
        _world.sit("home", async game =>
        {
            // Swallowing begins only after the start, which needs its answers. From here on
            // nothing that is sent comes back, yet the line does not count as dropped.
            line.swallows = static _ => true;
            await openSaveProgress(game);
            await game.tap("AppleSignOut");
            await game.seconds(3);
            // After three seconds the screen still covers the button; after twelve in all the
            // player has to be signed out without any answer.
            Assert.Null(game.reachable("SaveProgressPopup/Panel/Body/Facebook"));
            await game.seconds(9);
            Assert.False(isSignedIn("signInWithApple.loggedIn"));
        }, onStarted: _ => line = FlakyLine.plug());
    }

    /// <summary>The server still has to hear what was won when its player presses "Facebook" again.</summary>
    [Fact]
    public void whoSignsOutAndInAtOnceFindsTheirHomeElsewhere()
    {
        FlakyLine line = null!;
        _world.sit("home", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            // The first sign-in brings the reward popup, which has to be gone before the settings
            // can be reached.
            await game.tap("Collect");
            await game.gone("FacebookLoginPopup", 4);
            get<ILevelProgression>().setCurrentLevel(9, 1);
            // Holds back only the upload that carries level 9, so that signing out and in again
            // both fall into the time when the host does not know of it.
            line.takes = static command => command == UploadUserDataCommand.name ? 15 : 0;
            await openSaveProgress(game);
            await game.tap("SaveProgressPopup/Panel/Body/Facebook");
            await game.gone("SaveProgressPopup");
            // signIn begins at the settings button again, so whatever is still open over the room
            // has to be closed first.
            await game.press(Key.Escape);
            await game.seconds(0.5f);
            await signIn(game, "Facebook", "Ann", WORD);
            await game.seconds(50);
            Assert.True(isSignedIn("facebook.isLoggedIn"));
        }, onStarted: _ => line = FlakyLine.plug());
        _world.sit("away", static async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Remote");
            // Level 9 can only come from the host here: the delayed upload has arrived, and Ann's
            // account leads to it.
            Assert.Equal(9, player.currentLevel);
        });
    }

    /// <summary>The server still has to hear that Ann has left the computer when Bob signs in on it, whom no host knows yet.</summary>
    [Theory]
    [InlineData("Facebook")]
    [InlineData("AppleSignIn")]
    public void whoSignsInWhereSomebodyHasJustSignedOutHasAHomeOfTheirOwn(string button)
    {
        FlakyLine line = null!;
        // Leaves "desktop" and "laptop" with one common progress at level 9, and Ann signed in
        // with Facebook on the desktop.
        _world.shareAHome(static () => get<ILevelProgression>().setCurrentLevel(9, 1));
        _world.sit("desktop", async game =>
        {
            line.takes = static command => command == UploadUserDataCommand.name ? 4 : 0;
            await openSaveProgress(game);
            await game.tap("SaveProgressPopup/Panel/Body/Facebook");
            await game.gone("SaveProgressPopup");
            await game.press(Key.Escape);
            await game.seconds(0.5f);
            await signIn(game, button, "Bob", WORD);
            await game.seconds(30);
            // Bob is alone and signed in by his own button only: (1, true, false) for Facebook and
            // (1, false, true) for Apple.
            Assert.Equal((1, button == "Facebook", button != "Facebook"), (await countLinked(game), isSignedIn("facebook.isLoggedIn"),
                isSignedIn("signInWithApple.loggedIn")));
            // If Bob were still tied to Ann's home, this upload would lift the laptop to level 20.
            // The next sitting expects 9 there.
            get<ILevelProgression>().setCurrentLevel(20, 1);
            await upload(game);
        }, onStarted: _ => line = FlakyLine.plug());
        _world.sit("laptop", static async game =>
        {
            await game.seconds(1);
            Assert.Equal(9, player.currentLevel);
        });
    }

    /// <summary>
    /// Ann has signed out while the host was silent or failed. It answers again when Bob signs in, or the line has dropped meanwhile and he only
    /// plays on.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void aSignOutThatAHostHasMissedIsMadeUpForWithoutARestart(bool fails, bool signsIn)
    {
        FlakyLine line = null!;
        _world.shareAHome(static () => get<ILevelProgression>().setCurrentLevel(9, 1));
        _world.sit("desktop", async game =>
        {
            game.expectError("");
            // Only the sign-out is disturbed, so countLinked is still answered while it is
            // missing. It is swallowed in each case and fails in addition when the case asks for
            // that.
            static bool isSignOut(string command) => command == FacebookDisconnectionCommand.name;
            (line.fails, line.swallows) = (command => fails && isSignOut(command), isSignOut);
            await openSaveProgress(game);
            await game.tap("SaveProgressPopup/Panel/Body/Facebook");
            await game.gone("SaveProgressPopup");
            await game.seconds(70);
            // Still 2 after more than a minute: the host knows nothing of the sign-out, and what
            // follows has something to make up for.
            Assert.Equal(2, await countLinked(game));
            (line.fails, line.swallows) = (static _ => false, static _ => false);
            get<ILevelProgression>().setCurrentLevel(20, 1);
            if (signsIn)
            {
                await game.press(Key.Escape);
                await game.seconds(0.5f);
                await signIn(game, "AppleSignIn", "Bob", WORD);
            }
            else
            {
                // The rule looks at its own counter, so it loses one reply and then lets the
                // others pass. countLinked gives it that reply and returns only when an answer has
                // come after all.
                line.loses = _ => line.lostReplies == 0;
                await countLinked(game);
            }
            await game.seconds(5);
            // Ann's link is gone in each case; Apple is signed in only where Bob has come. The
            // count of 1 holds for him as well as for the player who just plays on.
            Assert.Equal((1, false, signsIn), (await countLinked(game), isSignedIn("facebook.isLoggedIn"), isSignedIn("signInWithApple.loggedIn")));
            await upload(game);
        }, onStarted: _ => line = FlakyLine.plug());
        _world.sit("laptop", static async game =>
        {
            await game.seconds(1);
            Assert.Equal(9, player.currentLevel);
        });
    }

    /// <summary>
    /// Ann signs out and in again, or in and out. The answer to the first takes so long that the game asks for it once more, when she has already
    /// done the second.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void whatAnnHasDoneLastHoldsThoughAnAnswerIsLate(bool signsInLast)
    {
        FlakyLine line = null!;
        _world.sit("home", async game =>
        {
            if (signsInLast)
            {
                await signIn(game, "Facebook", "Ann", WORD);
                await game.tap("Collect");
                await game.gone("FacebookLoginPopup", 4);
            }
            // The first of the two actions is the late one: the sign-out if she signs in last,
            // otherwise the sign-in.
            var late = signsInLast ? FacebookDisconnectionCommand.name : FacebookConnectionCommand.name;
            line.takes = command => command == late ? 35 : 0;
            // With signsInLast true this gives false, true: out, then in. With false it gives
            // true, false: in, then out. The five seconds after each are far less than the 35 of
            // the late answer, so the second action overtakes the first.
            foreach (var isSignIn in new[] { !signsInLast, signsInLast })
            {
                if (isSignIn)
                {
                    get<IFacebookLoginService>().login(static () => { });
                    await fillSheet(game, "Ann", WORD);
                }
                else
                {
                    await openSaveProgress(game);
                    await game.tap("SaveProgressPopup/Panel/Body/Facebook");
                    await game.gone("SaveProgressPopup");
                }
                await game.seconds(5);
            }
            // Longer than the late answer takes, so it has arrived by now and has had its chance
            // to undo the newer action.
            await game.seconds(60);
            Assert.Equal(signsInLast, isSignedIn("facebook.isLoggedIn"));
        }, onStarted: _ => line = FlakyLine.plug());
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await game.seconds(1);
            // A conflict comes up only if the host still has another player under Ann's account,
            // so the popup tells which of the two actions the host has kept.
            Assert.Equal(signsInLast, game.world.find<AccountConflictPopup>() != null);
        });
    }

    /// <summary>And so there is nothing that a sign-in with Apple would have to wait for.</summary>
    [Fact]
    public void whoSignsInAgainWhereTheSignOutHasFailedCanSignInWithAppleToo()
    {
        FlakyLine line = null!;
        _world.sit("home", async game =>
        {
            game.expectError(FacebookDisconnectionCommand.name);
            line.fails = static command => command == FacebookDisconnectionCommand.name;
            await signIn(game, "Facebook", "Ann", WORD);
            // The host refuses this sign-out, so Ann is still linked there when she signs in again
            // with the same account. The next sitting has a healthy line and must take the Apple
            // sign-in beside the Facebook one.
            get<IFacebookLoginService>().logout(static () => { });
            await game.seconds(1);
            get<IFacebookLoginService>().login(static () => { });
            await fillSheet(game, "Ann", WORD);
            await game.seconds(1);
        }, onStarted: _ => line = FlakyLine.plug());
        _world.sit("home", static async game =>
        {
            await signIn(game, "AppleSignIn", "Ann", WORD);
            await game.seconds(1);
            Assert.Equal((true, true), (isSignedIn("facebook.isLoggedIn"), isSignedIn("signInWithApple.loggedIn")));
        });
    }

    [Fact]
    public void whoSignsOutOfOneOfTwoWaysIsStillSignedInByTheOther()
    {
        _world.sit("home", static game => signIn(game, "Facebook", "Ann", WORD));
        _world.sit("away", static async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Remote");
        });
        // The player already belongs to Ann's account through Facebook; Apple is added to the same
        // player as a second way in.
        _world.sit("away", static game => signIn(game, "AppleSignIn", "Ann", WORD));
        _world.sit("away", static async game =>
        {
            await openSaveProgress(game);
            await game.tap("SaveProgressPopup/Panel/Body/Facebook");
            await game.seconds(1);
            // Both installations stay linked, since Apple still holds the account together. Only
            // when Apple is signed out too, in the next sitting, does the count fall to 1.
            Assert.Equal((false, true, 2), (isSignedIn("facebook.isLoggedIn"), isSignedIn("signInWithApple.loggedIn"),
                await countLinked(game)));
        });
        _world.sit("away", static async game =>
        {
            Assert.True(isSignedIn("signInWithApple.loggedIn"));
            await openSaveProgress(game);
            await game.tap("AppleSignOut");
            await game.seconds(1);
            Assert.Equal((false, 1), (isSignedIn("signInWithApple.loggedIn"), await countLinked(game)));
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whoJoinsAnotherAccountSeesAtOnceWhichSignInStillLeadsThere(bool isAppleShared)
    {
        _world.sit("home", static game => signIn(game, "Facebook", "Ann", WORD));
        _world.sit("away", static game => signIn(game, "AppleSignIn", "Ann", WORD));
        // The third installation joins the account that "away" has made with Apple. When "away"
        // moves on to the Facebook account, somebody is then left behind in the old one.
        if (isAppleShared)
            _world.sit("third", static async game =>
            {
                await signIn(game, "AppleSignIn", "Ann", WORD);
                await choose(game, "Remote");
            });
        _world.sit("away", async game =>
        {
            await signIn(game, "Facebook", "Ann", WORD);
            await choose(game, "Local");
            // Apple goes along if nobody else was using it. If the third installation shares it,
            // it still leads to the old account, and "away" must no longer show it as its own.
            Assert.Equal((true, !isAppleShared), (isSignedIn("facebook.isLoggedIn"), isSignedIn("signInWithApple.loggedIn")));
            await picture(game, "joined" + isAppleShared);
        });
    }

    [Fact]
    public void anAppleSignInWhoseChoiceTheServerCouldNotStoreIsNone()
    {
        _world.sit("home", static game => signIn(game, "AppleSignIn", "Ann", WORD));
        FlakyLine line = null!;
        _world.sit("away", async game =>
        {
            await signIn(game, "AppleSignIn", "Ann", WORD);
            // Set only after signIn, so that the sign-in gets as far as the conflict popup and it
            // is the storing of the choice that fails.
            line.fails = static command => command == UploadUserDataCommand.name;
            game.expectError("uploadUserData");
            await choose(game, "Local");
            Assert.Equal(("", false), (ownId, isSignedIn("signInWithApple.loggedIn")));
            await game.shown("ErrorPopup");
            await picture(game, "refused");
        }, onStarted: _ => line = FlakyLine.plug());
    }

    [Fact]
    public void theOfferComesOnceADayFromTheSecondAndPaysOnlyForALinkThatStands()
    {
        // Nobody is asked at the very first start, so both installations get theirs over with
        // here.
        foreach (var installation in new[] { "home", "away" })
            _world.sit(installation, static game => seesNoOffer(game));
        _world.sit("home", async game =>
        {
            await game.shown("FacebookLoginPopup");
            // The offer is remembered on disk, which is why the next sitting on the same day does
            // not bring it again.
            Assert.Contains(FacebookLoginPopupTriggerpoint.LAST_OFFER_KEY,
                File.ReadAllText(Path.Combine(_world.folderOf("home"), "settings.json")));
            await picture(game, "offer");
            await game.tap("Login");
            await game.tap("PracticeAccountPopup/Panel/Close");
            await game.gone("PracticeAccountPopup");
            await game.tap("FacebookLoginPopup/Panel/Close");
            await game.gone("FacebookLoginPopup");
            await game.frames(2);
            // Closing the offer without signing in also has to end its event flow, or the game
            // would go on treating it as active.
            Assert.False(get<IEventFlowConflictResolver>().isActiveFlow(EventFlowTypes.FacebookLogin));
        }, day: 2);
        _world.sit("home", static game => seesNoOffer(game), day: 2);

        FlakyLine line = null!;
        _world.sit("home", async game =>
        {
            var before = get<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS);
            game.expectError("facebookConnection");
            // The first attempt is filled in correctly and refused by the host: there is no link,
            // so there must be no id and no reward. The second attempt starts from the same offer.
            line.fails = static command => command == FacebookConnectionCommand.name;
            await game.tap("Login");
            await fillSheet(game, "Ann", WORD);
            await game.seconds(1);
            Assert.Equal("", ownId);

            line.fails = static _ => false;
            await game.tap("Login");
            await fillSheet(game, "Ann", WORD);
            var collect = await game.shown("Collect");
            await picture(game, "linked");
            await game.tap(collect);
            // Taps once more where the button is or was, while the crystals are still being
            // collected. The reward must come once, so the balance is before + 100 and not before
            // + 200.
            await game.tap(game.placeOf(collect));
            Assert.Equal(before + 100, get<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS));
            await picture(game, "collecting");
            await game.gone("FacebookLoginPopup", 3);
            // Single also catches a reward that is paid once but reported twice.
            var gain = Assert.Single(await _world.stored(game, TrackingEventType.CRYSTALS_GAINED));
            Assert.Equal((100, before + 100, 20), ((int)gain["crystalsGained"]!, (int)gain["crystalsBalance"]!, (int)gain["source"]!));
        }, day: 6, onStarted: _ => line = FlakyLine.plug());
        _world.sit("away", static game => seesNoOffer(game), day: 7);
    }

    [Fact]
    public void theRewardIsPaidOnceToEachPlayerAndOnceForEachAccount()
    {
        // Uses up the first start of both, so that the sittings on day 2 bring the offer by
        // themselves.
        foreach (var installation in new[] { "home", "away" })
            _world.sit(installation, static _ => Task.CompletedTask);
        _world.sit("home", async game =>
        {
            var before = crystals;
            await game.tap("Login");
            await fillSheet(game, "Ann", WORD);
            await game.tap("Collect");
            await game.gone("FacebookLoginPopup", 3);
            Assert.Equal(before + 100, crystals);

            // Neither the same account nor another one brings it again.
            foreach (var name in new[] { "Ann", "Bob" })
            {
                // The flag in the model is cleared by hand in the callback, because the offer is
                // called up directly below instead of through the screen that signs out.
                get<IFacebookLoginService>()
                    .logout(static () => GameSession.getModel().getContext<FacebookContext>(FacebookContext.Name)!.isLoggedIn = false);
                await game.seconds(1);
                GameSession.getModel().runCommand("facebook.showFBLoginPopup");
                await picture(game, "offerWithoutReward");
                await game.tap("Login");
                await fillSheet(game, name, WORD);
                // The popup ends in Understood instead of Collect when there is nothing to pay.
                // Ann's account has already paid, and Bob's is new but meets a player who has had
                // the reward.
                var understood = await game.shown("Understood");
                Assert.Null(game.world.find("Collect"));
                await picture(game, "linkedWithoutReward");
                await game.tap(understood);
                await game.gone("FacebookLoginPopup", 3);
            }
            Assert.Equal(before + 100, crystals);
            get<IFacebookLoginService>().logout(static () => { });
            await game.seconds(1);
        }, day: 2);
        // The player is new to the reward, but the account is not: Ann's has paid at "home". She
        // was signed out there before Bob came, so no conflict stands in the way.
        _world.sit("away", async game =>
        {
            var before = crystals;
            await game.tap("Login");
            await fillSheet(game, "Ann", WORD);
            await game.shown("Understood");
            Assert.Equal(before, crystals);
        }, day: 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whoSignsInWithoutHavingBeenAskedHasTheSameReward(bool inTheLobby)
    {
        _world.sit("home", async game =>
        {
            var before = crystals;
            // The same popup is reached from the lobby's own button or through the settings in the
            // room, and neither way has shown an offer before.
            if (inTheLobby)
            {
                get<ISceneLoader>().loadScene(Scenes.Lobby);
                await game.until(() => game.reachable("SaveProgress") != null, "the lobby");
                await game.tap("SaveProgress");
                await game.tap("SaveProgressPopup/Panel/Body/Facebook");
                await fillSheet(game, "Ann", WORD);
            }
            else
            {
                await signIn(game, "Facebook", "Ann", WORD);
            }
            await game.shown("Collect");
            await picture(game, "unasked" + inTheLobby);
            // Whoever only closes it has the reward too.
            await game.tap(inTheLobby ? "Collect" : "FacebookLoginPopup/Panel/Close");
            await game.gone("FacebookLoginPopup", 4);
            Assert.Equal(before + 100, crystals);
        });
    }

    /// <summary>The server has granted it, and the game was closed before it heard of that.</summary>
    [Fact]
    public void aRewardWhoseAnswerWasLostIsThereAfterTheNextStart()
    {
        FlakyLine line = null!;
        var before = 0;
        _world.sit("home", async game =>
        {
            before = crystals;
            game.expectError("faced disconnect");
            (line.loses, line.staysDown) = (static command => command == ClaimSignInRewardCommand.name, true);
            await signIn(game, "Facebook", "Ann", WORD);
            await game.until(() => line.lostReplies > 0, "the answer to be lost");
            Assert.Equal(before, crystals);
        }, onStarted: _ => line = FlakyLine.plug());
        // The first start brings the missing 100 crystals; the second must not bring them again,
        // so both expect the same sum.
        foreach (var _ in (int[])[1, 2])
            _world.sit("home", async game =>
            {
                await game.seconds(2);
                Assert.Equal(before + 100, crystals);
            });
    }

    [Fact]
    public void aVisitToTheRoomBringsOneQuestionAtMost()
    {
        _world.sit("home", static _ => Task.CompletedTask);
        _world.sit("home", static async game =>
        {
            await game.shown("FacebookLoginPopup");
            await game.seconds(1);
            await game.press(Key.Escape);
            await game.gone("FacebookLoginPopup");
            // Forgets today's offer and makes the rating question due as well, so that both want
            // to come on the same visit and the limit has something to hold back.
            game.world.settings.delete(FacebookLoginPopupTriggerpoint.LAST_OFFER_KEY);
            get<IConfigProvider>().getConfig<FeatureUnlockConfig>().rateUsFirst = 0;

            var seen = new List<string>();
            for (var visit = 0; visit < 3; visit++)
            {
                await Furnishing.goToRoom(game, get<IRoomManager>().currentRoomId);
                // Looks four times on each visit, so a second question that comes up after the
                // first was closed would be written down too.
                for (var i = 0; i < 4; i++)
                {
                    await game.seconds(1);
                    if (game.world.find<BasePopup>() is not { } question)
                        continue;
                    seen.Add($"{visit} {question.name}");
                    await game.seconds(1);
                    await game.press(Key.Escape);
                    // Without waiting for it to go, the next look could count the same popup
                    // twice.
                    await game.gone(question.name);
                }
            }
            // The offer comes first, the rating has to wait for the next visit, and the third
            // visit brings nothing.
            Assert.Equal(["0 FacebookLoginPopup", "1 RateGamePopup"], seen);
        }, day: 2);
    }

    [Fact]
    public void theReleasedGameOffersNoSignIn()
    {
        _world.sit("home", static _ => Task.CompletedTask);
        _world.sit("home", static async game =>
        {
            await seesNoOffer(game);
            await game.tap("WalletBar/Settings");
            await picture(game, "settingsLive");
            Assert.Null(game.world.find("SaveProgress"));
            // The environment is set as the sitting starts, before the game decides what to offer.
            // Day 2 is a day on which the offer would otherwise come.
            Assert.False(get<ISignInWithAppleManager>().isCurrentPlatformSupported());
        }, day: 2, onStarted: static _ => ApplicationConstants.ENV = Velmora.Game.Core.Constants.Environment.LIVE);
    }

    /// <summary>
    /// Both ids in one string: empty only if the player has neither, and equal to the one id while
    /// signed in by a single way.
    /// </summary>
    private static string ownId =>
        get<IFacebookManager>().getFacebookAppScopedUserID() + get<ISignInWithAppleManager>().getSignInWithAppleID();

    private static int crystals => get<ICurrencyManager>().getCurrency(CurrencyTypes.CRYSTALS);

    private static async Task seesNoOffer(GameDriver game)
    {
        // Gives the popup time to appear; looking at once would pass even if it came a moment
        // later.
        await game.seconds(2);
        Assert.Null(game.world.find<FacebookLoginPopup>());
    }

    /// <summary>
    /// Asks the host and not the game's own model. The player counts too, so 1 means linked to
    /// nobody; 0 serves as the sign that no answer has come yet and is never returned.
    /// </summary>
    private static async Task<int> countLinked(GameDriver game)
    {
        var count = 0;
        new PlayerIdRequester(get<ICommandSender>(), get<IDeviceIdentifierProvider>()).getAllLinkedPlayerIds(
            linked => count = linked.playerIds.Count);
        await game.until(() => count > 0, "the linked players");
        return count;
    }

    /// <summary>What the screens show.</summary>
    private static bool isSignedIn(string key) => GameSession.getModel().getValue<bool>(key);

    /// <summary>
    /// "Remote" takes over the progress of the account, "Local" goes on with that of this
    /// installation. The two seconds at the end leave time for the choice to be stored and shown.
    /// </summary>
    internal static async Task choose(GameDriver game, string panel)
    {
        await game.tap("AccountConflictPopup/Panel/Body/" + panel);
        await game.tap("Confirm");
        await game.seconds(2);
    }

    /// <summary>
    /// Needs a screen on which the wallet bar can be reached, and leaves the popup open for the
    /// caller.
    /// </summary>
    private static async Task openSaveProgress(GameDriver game)
    {
        await game.tap("WalletBar/Settings");
        await game.tap("SaveProgress");
        await picture(game, "saveProgress");
    }

    /// <summary>
    /// Returns when the sheet has closed, which does not yet mean that the host has linked anybody;
    /// callers wait for the outcome they need. Single throws if the popup has no button of that
    /// name or more than one.
    /// </summary>
    internal static async Task signIn(GameDriver game, string button, string name, string word)
    {
        await openSaveProgress(game);
        await game.tap(game.find<SaveProgressPopup>().sceneObject.getAllInChildren<Button>().Single(one => one.name == button).sceneObject);
        await fillSheet(game, name, word);
    }

    private static async Task fillSheet(GameDriver game, string name, string word)
    {
        await game.tap("AccountName");
        // Selects whatever name the field already holds, so that typing replaces it instead of
        // adding to it. Enter then leads on to the field for the word.
        await game.press(Key.A, KeyModifiers.Control);
        await game.type(name);
        await game.press(Key.Enter);
        await game.type(word);
        await picture(game, "sheet");
        await game.tap("SignIn");
        await game.gone("PracticeAccountPopup");
    }

    /// <summary>
    /// The count is that of the whole test so far, over all its installations, and not of this
    /// sitting. It has to match exactly, so a login reported twice fails just like one that is
    /// missing.
    /// </summary>
    private async Task<List<JObject>> waitForLoginEvent(GameDriver game, int count = 1)
    {
        await game.seconds(1);
        var logins = await _world.stored(game, TrackingEventType.APPLE_FB_LOGIN);
        Assert.Equal(count, logins.Count);
        return logins;
    }
}
