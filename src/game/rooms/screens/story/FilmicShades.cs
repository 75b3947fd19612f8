/*
 * Passes the end of the stripes' two animations on to whoever listens. StoryDialogPopup hands its
 * cut-scene listeners to this component.
 */
namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The dark stripes of a cut-scene. Their animations tell when they have come and gone.</summary>
public sealed class FilmicShades : Component
{
    private event Action? onShowComplete;

    private event Action? onHideComplete;

    public void addOnShownCompleteListener(Action action) => onShowComplete += action;

    public void addOnHideCompleteListener(Action action) => onHideComplete += action;

    public void removeOnShownCompleteListener(Action action) => onShowComplete -= action;

    public void removeOnHideCompleteListener(Action action) => onHideComplete -= action;

    /// <summary>
    /// Listeners stay on after the call, so one that wants a single cut-scene has to remove itself.
    /// </summary>
    public void showingComplete() => onShowComplete?.Invoke();

    public void hiddingComplete() => onHideComplete?.Invoke();

    /// <summary>
    /// Lets go of listeners that never removed themselves.
    /// </summary>
    protected override void onDestroyed() => onShowComplete = onHideComplete = null;
}
