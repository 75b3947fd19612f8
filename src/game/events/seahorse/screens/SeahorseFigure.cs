namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>A seahorse, which leaves a wake while it swims and cheers at the flag.</summary>
public sealed class SeahorseFigure : Component
{
    [Field] private SceneObject _calm = null!;
    [Field] private SceneObject _cheer = null!;
    [Field] private SceneObject _wake = null!;

    public void show(bool isSwimming, bool isCheering)
    {
        _wake.setActive(isSwimming);
        _calm.setActive(!isCheering);
        _cheer.setActive(isCheering);
        get<Animator>()?.setTrigger(isSwimming ? "swim" : isCheering ? "cheer" : "rest");
    }
}
