using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Debug.Trials;
using Velmora.Game.Match3.Feedback;
using Velmora.Spare.Core;
using Velmora.Tests.Game.Match3.Bonus;
using Xunit;

namespace Velmora.Tests.Game.Core.Haptics;

public class HapticsTests
{
    [Theory]
    [InlineData("""<SingleShotHapticEffect milliseconds="6" scale="0.3"/>""", "6 ms at 76", "")]
    [InlineData("""<SingleShotHapticEffect milliseconds="6" scale="2"/>""", "6 ms at 255", "")]
    [InlineData("""<RainbowTargetedEntitiesHapticEffect milliseconds="9" scale="-1"/>""", "9 ms at 0", "")]
    [InlineData("""<AndroidPredefinedHapticEffect effect="EFFECT_HEAVY_CLICK"/>""", "EFFECT_HEAVY_CLICK", "")]
    [InlineData("<AndroidRapidFireHapticEffect/>", "8 ms at 76, 6 ms at 76, 6 ms at 76", "")]
    [InlineData("""<IosRapidFireHapticEffect repeatTimesFirst="2" feedbackStyle="Soft"/>""", "", "Heavy, Heavy, Soft")]
    [InlineData("""<IosNotificationHapticEffect feedbackStyle="Warning"/>""", "", "Warning")]
    [InlineData("""<MultiplatformHapticEffect iosEffect="Scriptable Object Controls/Haptic/Ios/Tap"/>""", "", "Light")]
    [InlineData("""<MultiplatformHapticEffect androidEffect="Scriptable Object Controls/Haptic/Android/Cheer"/>""",
        "EFFECT_DOUBLE_CLICK", "")]
    public void eachPhonePlaysOnlyWhatIsMadeForIt(string effect, string onAndroid, string onIos)
    {
        Assert.Equal(onAndroid, played(static motor => motor.asAndroid()));
        Assert.Equal(onIos, played(static motor => motor.asIos()));

        string played(Action<RecordingVibrator> install)
        {
            var motor = new RecordingVibrator();
            play(async game =>
            {
                install(motor);
                new HapticEffectPlayer().play(Resources.parseData<HapticEffect>(effect, "test"));
                await game.seconds(0.5f);
            });
            return string.Join(", ", motor.played);
        }
    }

    [Fact]
    public void aBurstKeepsItsPaceAndASecondRunsBesideIt() => play(async game =>
    {
        var motor = new RecordingVibrator().asAndroid();
        var burst = Resources.parseData<HapticEffect>("""<AndroidRapidFireHapticEffect delayMiliseconds="200"/>""", "test")!;
        burst.play();
        await game.seconds(0.1f);
        Assert.Single(motor.played);
        burst.play();
        await game.seconds(0.15f);
        Assert.Equal(["8 ms at 76", "8 ms at 76", "6 ms at 76"], motor.played);
        await game.seconds(1);
        Assert.Equal(6, motor.played.Count);
    });

    [Fact]
    public void whatComesInFlocksIsFeltOnce() => play(async game =>
    {
        var motor = new RecordingVibrator().asAndroid();
        var events = new HapticEventsController(new HapticEffectPlayer(), HapticEffectsProvider.load());
        foreach (var (pause, felt) in new[] { (0.2f, 1), (0.05f, 1), (0.1f, 2) })
        {
            await game.seconds(pause);
            events.onButtonReleased();
            Assert.Equal(felt, motor.played.Count);
        }
        for (var cell = 0; cell < 5; cell++)
            events.onCellDamagedByRocket();
        Assert.Equal(3, motor.played.Count);

        events.rainbowTargetedEntities(7);
        Assert.Equal(7, events.getRainbowTargetsCount());
    });

    [Fact]
    public void theSwitchOutlivesThePlayerThatWasToldOfIt() => play(game =>
    {
        var motor = new RecordingVibrator().asAndroid();
        new HapticEffectPlayer().setMute(true);
        var player = new HapticEffectPlayer();
        var events = new HapticEventsController(player, HapticEffectsProvider.load());
        events.onRocketLaunched();
        Assert.Empty(motor.played);
        player.setMute(false);
        events.onRocketLaunched();
        Assert.Single(motor.played);
        Assert.Equal(0, game.world.settings.getInt("HAPTICS_MUTE", -1));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aDesktopAndAPlainMotorStayStillWithoutComplaint(bool hasPlainMotor) => play(_ =>
    {
        var motor = new RecordingVibrator { variesStrength = false };
        if (hasPlainMotor)
            motor.asAndroid();
        Assert.False(new HapticEffectPlayer().areHapticsSupported());
        AndroidHapticEffectPlayer.playOneShot(5, 0.5f);
        AndroidHapticEffectPlayer.playPredefined(VibrationEffect.EFFECT_CLICK);
        Assert.Empty(motor.played);
        return Task.CompletedTask;
    });

    [Fact]
    public void aFailingMotorIsTriedAgainAndDoesNotFloodTheLog() => play(game =>
    {
        game.expectError("AndroidHapticEffectPlayer");
        var tries = 0;
        HapticDevice.current = new HapticDevice
        {
            bindAndroid = () => ++tries < 3 ? throw new InvalidOperationException("Not yet") : new RecordingVibrator { isBroken = true },
        };
        for (var i = 0; i < 20; i++)
            AndroidHapticEffectPlayer.playOneShot(5, 100);
        Assert.Equal(3, tries);
        Assert.Equal(
            ["Failed to initialize AndroidHapticEffectPlayer: Not yet",
                .. Enumerable.Repeat("AndroidHapticEffectPlayer.playOneShot error : The motor is stuck milliseconds 5", 10)],
            game.log);
        return Task.CompletedTask;
    });

    /// <summary>The events are in the order of their first time.</summary>
    [Theory]
    [InlineData("b", "BombExploaded")]
    [InlineData("bb", "BombBombExploaded")]
    [InlineData("h", "RocketLaunched CellDamagedByRocket")]
    [InlineData("g", "GliderLaunched GliderLanded")]
    [InlineData("gb", "GliderLaunched GliderBombExploded GliderLanded")]
    [InlineData("gh", "GliderLaunched GliderRocketExploded GliderLanded")]
    [InlineData("r", "RainbowTargetedEntities RainbowDestroyedEntities")]
    [InlineData("rr", "TwoRanbowMergedSuperExplosion")]
    public void eachBonusIsFeltAsItself(string bonuses, string expected) => play(async game =>
    {
        new RecordingVibrator().asAndroid();
        var field = new BonusField("RYBGMPR", "BGMPRYB", $"MP{bonuses.PadRight(2, 'Y')}BGM", "RYBGMPR", "BGMPRYB");
        var felt = new List<HapticEventType>();
        var provider = new HapticEffectsProvider();
        ReflectionUtils.setField(provider, "_effects", Enum.GetValues<HapticEventType>()
            .Select(type => new HapticEffectsProvider.KeyValue { eventType = type, effect = new Noted(() => felt.Add(type)) }).ToList());
        field.level.haptics = new HapticEventsController(new HapticEffectPlayer(), provider);
        await game.seconds(0.1f);
        if (bonuses.Length == 1)
            field.tap(2, 2);
        else
            field.swap((2, 2), (3, 2));
        field.run(6);
        Assert.Equal(expected, string.Join(' ', felt.Distinct()));
    });

    private static void play(Func<GameDriver, Task> story) => GameDriver.play(game =>
    {
        GameSession.enableUnitTests();
        return story(game);
    });

    private sealed class Noted(Action note) : HapticEffect
    {
        public override void play() => note();
    }
}
