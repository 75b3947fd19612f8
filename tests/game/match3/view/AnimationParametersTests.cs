using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View;
using Xunit;

namespace Velmora.Tests.Game.Match3.View;

public class AnimationParametersTests
{
    [Fact]
    public void theFirstOneCountsForAsLongAsItExists() => GameDriver.play(_ =>
    {
        var first = new SceneObject("First").add<AnimationParameters>();
        new SceneObject("Second").add<AnimationParameters>();
        Assert.Same(first, AnimationParameters.Instance);

        first.sceneObject.destroy();
        Assert.Same(new SceneObject("Third").add<AnimationParameters>(), AnimationParameters.Instance);
        return Task.CompletedTask;
    });

    [Fact]
    public void newSettingsLetThingsFly()
    {
        var settings = new AnimationParametersSO();
        Assert.Equal((10, Vector3.One), (settings.targetFlyingSpeed, settings.targetBezierCurveMiddlePoint));
    }
}
