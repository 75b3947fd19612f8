namespace Velmora.Game.Ui.Popups;

/// <summary>Has the pictures of something ready as long as it is on itself, since a click may lead there at any moment.</summary>
public sealed class PicturesAhead : Component
{
    /// <summary>Objects of the scene, or templates.</summary>
    [Field] private List<SceneObject> _of = [];

    protected override void onEnabled() => run(Pictures.keep(() => Task.WhenAll(_of.Select(static item => Pictures.bring(item)))));
}
