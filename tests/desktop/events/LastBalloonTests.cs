/*
 * Follows the climb's balloons down to the last one through levels that are really given up,
 * beside the designers' cup as second event. Two losses pass without a warning, the third brings
 * the warning, the fall and its showing, each once. A further loss then goes without its reply.
 * `runOutOfMoves` brings each level to the point where `GiveUp` can be tapped.
 */
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Kitty.Screens;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class LastBalloonTests : IDisposable
{
    private readonly EventLife _life = new("kittyRise", "designersCup");

    /// <summary>
    /// The goals lie at 1 and 1 + 5 = 6, so three wins are between them and a fall leads back to 1.
    /// </summary>
    public LastBalloonTests() =>
        _life.replace("Server/Events/KittyRise.json",
            """{"rules":{"platforms":[{"level":1,"rewardId":262},{"level":5,"rewardId":263}]}}""");

    private static KittyRiseData kitty => EventPlayer.get<IKittyRiseDataHolder>().getData();

    public void Dispose() => _life.Dispose();

    /// <summary>The warning comes once, and is there to be read. What follows is told to the server once, and to the player too.</summary>
    [Fact]
    public void aLevelGivenUpInSpiteOfTheWarningCostsTheLastBalloonOnceAndIsShownOnce() => _life.sit(static async me =>
    {
        var game = me.game;
        await me.pickAndBegin(DesignersCup, KittyRise);
        await me.winQuickly(3);
        foreach (var lives in new[] { 2, 1 })
        {
            await runOutOfMoves(me);
            await game.tap("GiveUp");
            Assert.False(me.sees("LastBalloon"));
            await game.shown("FailLevelPopup");
            Assert.Equal(lives, kitty.lives);
            await game.seconds(0.5f);
            await game.tap("FailLevelPopup/Panel/Close");
            await game.gone("LevelView");
            await me.comeToRest();
        }
        await me.openIcon(KittyRise);
        await me.comeToRest();

        await runOutOfMoves(me);
        // The place is noted while the button is there, since later taps have to land on the same
        // spot when the warning covers it.
        var button = game.placeOf(game.find("GiveUp"));
        await game.tap("GiveUp");
        await game.seconds(0.1f);
        // A hasty second tap, 0.1 seconds after the first: the warning has to survive it. The same
        // tap a second later counts as the answer.
        await game.tap(button);
        await game.seconds(1);
        Assert.True(me.sees("LastBalloon"));
        await game.tap(button);
        await game.shown(nameof(KittyRisePopup));
        await game.shown("Buttons/Leave");
        // From 3 wins and one balloon to goal 1 and three balloons.
        Assert.Equal((1, 3), (kitty.totalProgression, kitty.lives));
        await game.tap("Buttons/Leave");
        await game.shown("FailLevelPopup");
        await game.seconds(0.5f);
        await game.tap("FailLevelPopup/Panel/Close");
        await game.gone("LevelView");
        // Waits for the popup as a reason to stop early, so that a second showing of the fall
        // would be caught before it is closed.
        await me.comeToRest(() => me.sees(nameof(KittyRisePopup)));
        Assert.False(me.sees(nameof(KittyRisePopup)));
        await me.openIcon(KittyRise);
        await game.seconds(0.5f);
        // While something is played back, the player can't leave.
        Assert.True(me.sees("Leave"));
        await me.comeToRest();

        // Without a reply to the next loss the last fall is still all that is known.
        game.expectError("faced disconnect");
        (me.line.staysDown, me.line.loses) = (true, static command => command == GetKittyRiseCommand.name);
        await runOutOfMoves(me);
        await game.tap("GiveUp");
        await game.shown("FailLevelPopup", 20);
    });

    private static async Task runOutOfMoves(EventPlayer me)
    {
        await RoomGame.enterLevel(me.game);
        await RoomGame.rest(me.game);
        // One move is left, so the single swipe uses up the level. The count can be set once the
        // level has been entered and has come to rest.
        RoomGame.level.levelHistory.setMovesCount(1);
        await RoomGame.swipe(me.game);
        await me.game.shown("PreFailPopup", 30);
        await me.game.seconds(0.5f);
    }
}
