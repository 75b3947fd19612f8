namespace Velmora.Game.Ui.Popups;

/// <summary>
/// Holds back a popup that fills the window until all its pictures can be drawn, so that no part of it stands over the room alone.
/// </summary>
public sealed class AppearsWhole : Component
{
    protected override void onEnabled() => holdBack(Pictures.bring(sceneObject)).forget();

    private async Task holdBack(Task pictures)
    {
        if (pictures.IsCompleted || get<Animator>() is not { } animator)
            return;
        animator.speed = 0;
        await pictures;
        animator.speed = 1;
    }
}
