namespace Velmora.Game.Ui.Popups;

/// <summary>Has the pictures of something ready as long as it is on itself, since a click may lead there at any moment.</summary>
public sealed class PicturesAhead : Component
{
    /// <summary>An object of the scene, or a template.</summary>
    [Field] private SceneObject _of = null!;

    protected override void onEnabled() => run(Pictures.keep(() => Pictures.bring(_of)));
}
