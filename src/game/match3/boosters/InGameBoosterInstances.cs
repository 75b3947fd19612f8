namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters as they are seen on the field while they work: off until one is used.</summary>
public sealed class InGameBoosterInstances : Component
{
    [Field] private SceneObject? _hammerObj;
    [Field] private SceneObject? _gloveObj;
    [Field] private SceneObject? _trainObj;
    [Field] private SceneObject? _fireworkObj;

    protected override void onCreated()
    {
        foreach (var booster in new[] { _hammerObj, _gloveObj, _trainObj, _fireworkObj })
            booster?.setActive(false);
    }
}
