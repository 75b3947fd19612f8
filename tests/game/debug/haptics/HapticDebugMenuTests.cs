using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Haptics.Device;
using Velmora.Game.Debug.Trials;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Game.Debug.Haptics;

public class HapticDebugMenuTests
{
    [Fact]
    public void whatIsTriedOnAndroidIsPlayedAndBecomesTheFeelOfButtons() => open("HapticsAndroid", async game =>
    {
        var motor = (RecordingVibrator)HapticDevice.current.bindAndroid!();
        Assert.Equal("EFFECT_CLICK, EFFECT_DOUBLE_CLICK, EFFECT_HEAVY_CLICK",
            Model.instance.getValue<string>("hapticDebug.getSupportedEffectsAndroid"));
        await game.tap("PlayPulse");
        await choose(game, "Preset", "EFFECT_HEAVY_CLICK");
        await game.tap("PlayPreset");
        await choose(game, "Length", "_1000");
        game.find("Strength").get<Slider>()!.value = 0.256f;
        await game.tap("PlayPulse");
        Assert.Equal("Pulse of 1000 ms at 0.26", game.find("PulseTitle").get<Label>()!.text);
        await game.tap("5ms 0.7");
        Assert.Equal("5ms 0.70scale", game.find("Values").get<Label>()!.text);
        new HapticEventsController(new HapticEffectPlayer(), HapticEffectsProvider.load()).onButtonReleased();
        Assert.Equal(["5 ms at 255", "EFFECT_HEAVY_CLICK", "1000 ms at 65", "5 ms at 178", "5 ms at 178"], motor.played);
    });

    [Fact]
    public void iosHasItsOwnHalf() => open("HapticsIos", async game =>
    {
        Assert.Null(game.world.find("Android"));
        await choose(game, "Impact", "Rigid");
        await game.tap("PlayImpact");
        await game.tap("PlayNotification");
        Assert.Equal(["Rigid", "Error"], ((RecordingVibrator)HapticDevice.current.ios!).played);
    });

    private static void open(string scene, Func<GameDriver, Task> story) => GameDriver.play(async game =>
    {
        DesktopGame.show(game.world, "Scenes/Tests/Components/" + scene);
        await game.shown("HapticDebugMenu");
        await game.seconds(1);
        await story(game);
    });

    private static async Task choose(GameDriver game, string dropdown, string option)
    {
        await game.tap(dropdown);
        await game.tap(game.find(dropdown + "/List").getAllInChildren<Label>().First(x => x.text == option).transform.parent!.sceneObject);
    }
}
