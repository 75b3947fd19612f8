namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>Lets a text float up each time a flag is stored as set.</summary>
public sealed class BindFlyText2 : FlyText
{
    [Field] private string _key = "";

    /// <summary>Where something covers this, the text stays away: whatever lies above has its own.</summary>
    [Field] private SceneObject? _beside;

    private bool isCovered => _beside != null && sceneObject.getInParent<Canvas>() is { camera: { } camera } && !camera.reaches(_beside.transform);

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<bool>(_key, show);
    }

    private void show(bool isShown)
    {
        if (isShown && !isCovered)
            fly();
    }
}
