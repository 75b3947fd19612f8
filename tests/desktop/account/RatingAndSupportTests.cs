using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Screens;
using Velmora.Game.Notifications;
using Velmora.Game.Settings.Rating;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.Contact;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;
using RateValue = Velmora.Game.Account.Progress.RateUsData.RateValue;

namespace Velmora.Tests.Desktop.Account;

public sealed class RatingAndSupportTests : IDisposable
{
    private readonly Installations _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void theQuestionComesAfterItsLevelsAndEachAnswerIsKept() => _world.sit("home", static async game =>
    {
        var levels = get<IConfigProvider>().getConfig<FeatureUnlockConfig>();
        (int first, int second, RateValue? before, string[] presses, RateValue? after)[] cases =
        [
            (1, 5, null, [], null),
            (0, 5, null, ["Close"], RateValue.ReadOnce),
            (0, 5, null, ["Body/Question/NotSure", "Close"], RateValue.ReadOnce),
            (0, 5, null, ["Body/Question/LoveIt", "Body/Awesome/Buttons/Ok"], RateValue.HighRating),
            (0, 1, RateValue.ReadOnce, [], RateValue.ReadOnce),
            (0, 0, RateValue.ReadOnce, ["Close"], RateValue.ReadTwice),
            (0, 0, RateValue.ReadOnce, ["Body/Question/NotSure"], RateValue.LowRating),
            (0, 0, RateValue.ReadTwice, [], RateValue.ReadTwice),
        ];
        foreach (var (first, second, before, presses, after) in cases)
        {
            (levels.rateUsFirst, levels.rateUsSecond, player.rateUsData.rateUsValue) = (first, second, before);
            new RateGameCompositionRoot().compose(GameSession.getServiceLocator());
            await game.seconds(1.5f);
            foreach (var press in presses)
            {
                await picture(game, "rate" + presses.Length + press.Split('/')[^1]);
                await game.tap("RateGamePopup/Panel/" + press);
            }
            await game.gone("RateGamePopup", 1);
            Assert.Equal(after, player.rateUsData.rateUsValue);
        }
    });

    [Fact]
    public void theSupportGetsThePlayerAndTheRunButNotTheKeyToTheAccount() => _world.sit("home", async game =>
    {
        var opened = new List<string>();
        Browser.open = opened.Add;
        await game.tap("WalletBar/Settings");
        await picture(game, "settings");
        await game.tap("Support");
        foreach (var answer in new[] { "Cancel", "Confirm" })
        {
            await game.tap("DeleteAccount");
            await picture(game, "delete");
            await game.tap(answer);
            await game.gone("RequestDeleteUserPopup");
            await game.seconds(0.5f);
            await game.tap("WalletBar/Settings");
        }
        game.expectError("planted");
        Log.error("planted error");
        Log.exception(new InvalidOperationException("planted"));
        ((Action)GameSession.getModel().getContext(ContactUsTrackingContext.Name)!["contactUs"]!)();
        await game.seconds(0.5f);

        const string start = @"^https://help\.example/\?user_id=1&device_id=[0-9a-f]{16}&app_version=[\d.]+";
        Assert.Collection(opened,
            static complaint => Assert.Matches(start + "$", complaint),
            static deletion => Assert.Matches(start + "&request_type=delete$", deletion),
            static contact => Assert.Matches(start + @"&pack_version=\d+&transition=From_Lobby_To_RoomScene$", contact));
        var report = Assert.Single(await _world.stored(game, TrackingEventType.CONTACT_US));
        Assert.StartsWith("condition: InvalidOperationException: planted", (string)Assert.Single(report["exceptions"]!)!);
        Assert.Contains("Room Initialized", report["loadingSteps"]!.Values<string>());
    }, onStarted: static _ => EnvironmentLinks.addresses.SUPPORT_URL = "https://help.example/");

    [Fact]
    public void aMinimisedWindowAsksForAttentionWhenAReminderIsDueAndNotAfterTheReturn() => _world.sit("home", static async game =>
    {
        Assert.True(player.pn);
        game.world.setPaused(true);
        Assert.Equal(6, LocalNotifications.current.planned.Count);
        Assert.Equal([1, 2, 3], LocalNotifications.current.planned.Take(3)
            .Select(reminder => (reminder.dueUtc - game.world.clock.utcNow).Days));
        Assert.False(Attention.takeDue());
        game.world.clock.shift = TimeSpan.FromHours(25);
        Assert.True(Attention.takeDue());
        Assert.False(Attention.takeDue());

        game.world.setPaused(false);
        game.world.clock.shift = TimeSpan.FromDays(8);
        Assert.False(Attention.takeDue());
        await game.frames(2);
    });
}
