using Velmora.Engine;
using Velmora.Game.App.Session;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class SampleScenesTests
{
    /// <summary>Whatever is logged as an error on the way fails the test.</summary>
    [Theory]
    [InlineData("Texts")]
    [InlineData("Controls")]
    [InlineData("Visibility")]
    [InlineData("Animators")]
    [InlineData("Images")]
    [InlineData("Icons")]
    [InlineData("Placing")]
    [InlineData("Getters")]
    [InlineData("Lists")]
    [InlineData("LongLists")]
    public void everythingCanBeTried(string scene) => GameDriver.play(async game =>
    {
        GameSession.enableUnitTests();
        await SceneSwitcher.load("Scenes/Tests/Bindings/" + scene).finished;
        await game.seconds(0.5f);
        var controls = game.world.findAll<Control>().FindAll(static x => x is Button or Toggle && x.isUsable);
        Assert.NotEmpty(controls);
        foreach (var control in controls)
            if (control is { isDestroyed: false, isUsable: true })
                await game.tap(control.sceneObject);
        await game.seconds(2.5f);
    });
}
