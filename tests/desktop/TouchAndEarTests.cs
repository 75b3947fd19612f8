using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Debug;
using Velmora.Game.Debug.Trials;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene;
using Xunit;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Tests.Desktop;

public class TouchAndEarTests
{
    [Fact]
    public void aPhoneFeelsButtonsMatchesAndEachBeamOfARainbowWhoseBlowIsHeardToo()
    {
        var (motor, ear) = (new RecordingVibrator(), new Ear());
        RoomGame.play(null, async game =>
        {
            motor.asIos();
            await RoomGame.enterLevel(game);
            Assert.Equal(["Light", "Light"], motor.played);
            await RoomGame.swipe(game);
            Assert.True(motor.played.Count > 2);

            motor.played.Clear();
            var cell = RoomGame.level.levelModel.getCell(3, 3)!;
            new BonusSpawner(RoomGame.level).spawnBonuses(cell, BonusTypes.RAINBOW, null);
            await game.seconds(1);
            await game.drag(game.find("Cell_3_3"), game.find("Cell_4_3"));
            await game.until(() =>
            {
                var strikes = motor.played.Contains("Heavy");
                Assert.Equal(strikes, ear.started.Contains("rainbow_destroy"));
                return strikes;
            }, "the rainbow to strike");
            var targets = HapticEvents.controller!.getRainbowTargetsCount();
            var meanwhile = motor.played.SkipWhile(static x => x != "Rigid")
                .TakeWhile(static x => x != "Heavy").Count(static x => x == "Soft");
            // The swap itself may match some of the targets, and those get no beam.
            Assert.InRange(meanwhile, Math.Max(targets - 5, 3), targets);
        }, ear: ear);
    }

    [Fact]
    public void newFurnitureIsHeardInTheMomentInWhichItStands()
    {
        var ear = new Ear();
        RoomGame.play(null, async game =>
        {
            await Furnishing.furnishUpTo(game, 1, "asset_4");
            await game.tap("Pick");
            await game.until(() =>
            {
                var stands = Furnishing.room.isRoomItemOpened("asset_4");
                Assert.Equal(stands, ear.started.Contains("furniture_stands"));
                return stands;
            }, "the furniture to stand");
        }, ear: ear);
    }

    [Theory]
    [InlineData(Environment.LOCAL, true)]
    [InlineData(Environment.STAGE, false)]
    public void circlesLeadToTheScreenForVibrationsOnlyWhileTheGameIsDeveloped(Environment environment, bool opens) =>
        RoomGame.play(null, async game =>
        {
            game.find<Reporter>().sceneObject.destroy();
            ApplicationConstants.ENV = environment;
            GameSession.createReporter();
            for (var step = 0; step <= 60; step++)
            {
                var place = Screen.size / 2 + 150 * new Vector2(MathF.Cos(step * 0.25f), MathF.Sin(step * 0.25f));
                RawInput.current.add(
                    new InputEvent(step == 0 ? InputKind.FingerDown : step == 60 ? InputKind.FingerUp : InputKind.FingerMoved, 0, place));
                await game.frames();
            }
            Assert.Equal(opens, game.world.find("Console") != null);
            if (!opens)
                return;
            await game.tap("Console/Haptics");
            await game.shown("NoVibrator");
            await game.seconds(1);
            await game.tap(new Vector2(5, 5));
            await game.seconds(1);
            await game.tap("HapticDebugMenu/Panel/Close");
            await game.gone("HapticDebugMenu");
        });

    [Fact]
    public void theMusicFollowsThePlayerAndStepsAsideWhenAsked() => RoomGame.play(null, async game =>
    {
        var sounds = game.find<SoundManager>();
        var (music, effects) =
            (sounds.sceneObject.child("Music")!.get<AudioSource>()!, sounds.sceneObject.child("Effects")!.get<AudioSource>()!);
        await game.seconds(3);
        Assert.Equal(("Music/room", 0.4f, true, true), (music.clip!.path, music.volume, music.isPlaying, music.loop));
        await RoomGame.enterLevel(game);
        await game.seconds(3);
        Assert.Equal(("Music/level", 0.4f), (music.clip!.path, music.volume));

        sounds.fadeOutMusicForSeconds(3);
        await game.seconds(2.9f);
        Assert.Equal((0, true), (music.volume, music.isPlaying));
        await game.seconds(0.8f);
        Assert.Equal(0.4f, music.volume);

        foreach (var isMuted in new[] { true, false })
        {
            sounds.onToggleSound(isMuted);
            sounds.onToggleMusic(isMuted);
            SoundManager.play(SoundKeys.BASKET_ACTION);
            Assert.Equal((!isMuted, isMuted, isMuted, true), (effects.isPlaying, effects.mute, music.mute, music.isPlaying));
        }
    });

    [Fact]
    public void theRoomHasItsMusicAlsoWhileOnlyLiveEventsShowThere() => RoomGame.play(null, async game =>
    {
        await RoomGame.enterLevel(game);
        await game.seconds(3);
        var sounds = game.find<SoundManager>();
        await sounds.fadeOutMusic();
        RoomSceneManager.findInstance()!.returnToRoomWithoutShowingUI();
        await game.seconds(3);
        var music = sounds.sceneObject.child("Music")!.get<AudioSource>()!;
        Assert.Equal(("Music/room", 0.4f, true), (music.clip!.path, music.volume, music.isPlaying));
    });
}
