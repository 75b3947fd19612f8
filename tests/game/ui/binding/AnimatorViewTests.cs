/*
 * Checks that a trigger view hands its animator just the latest value of its key after a pause:
 * the lamp is inactive when "on" is written and active again when "off" follows.
 */
using Velmora.Engine;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Engine.Format;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class AnimatorViewTests : IDisposable
{
    private readonly AssetFolderFixture _assets = new();

    public void Dispose() => _assets.Dispose();

    [Fact]
    public void onlyTheLastTriggerOutlivesAPause()
    {
        var room = new DataContext();
        Model.instance.registerContext("room", room);
        _assets.write("Animation/Lamp",
            "<animator><trigger name='on'/><trigger name='off'/><layer name='Main'><state name='Idle'/></layer></animator>");
        var lamp = _assets.show(
            "<object name='Lamp'><Animator controller='Animation/Lamp'/><BindAnimatorSetTrigger key='room.trigger'/></object>");
        var animator = lamp.get<Animator>()!;
        lamp.setActive(false);
        room["trigger"] = "on";
        lamp.setActive(true);
        // No frame has run since the lamp came back, so "on" must not have reached the animator
        // for good by now.
        room["trigger"] = "off";
        _assets.run();
        Assert.Equal((false, true), (animator.isTriggerSet("on"), animator.isTriggerSet("off")));
    }
}
