/*
 * Plays its whole effect each time it is enabled: a white background fades while the picture
 * waits, shrinks to nothing and then switches the screen off.
 */
using System.Numerics;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>A flash, and the picture that was taken shrinks away. It doesn't count as an open popup.</summary>
public sealed class SnapshotFeedbackScreen : UnclosablePopup
{
    private const float kFlashDuration = 2;
    private const float kMoveDuration = 1;
    private const float kDelay = 0.5f;

    [Field] private Image background = null!;
    [Field] public Image snapshotImage = null!;
    [Field] private Transform snapshotParent = null!;

    public Action onSnapshotAnimationComplete { get; set; } = () => { };

    public override bool movesByItself => true;

    protected override void onEnabled()
    {
        // The screen goes off after 0.5 + 1 seconds but the fade takes 2, so one from the last
        // showing could still be running.
        Tween.killAll(background);
        background.color = Color.white;
        background.tweenAlpha(0, kFlashDuration);
        var initialPosition = snapshotParent.position;
        // The last showing left the scale at 0.
        snapshotParent.localScale = Vector3.One;
        snapshotParent.tweenScale(0, kMoveDuration).delay(kDelay).onComplete(() =>
        {
            snapshotParent.position = initialPosition;
            // Runs while the screen is still active.
            onSnapshotAnimationComplete?.Invoke();
            sceneObject.setActive(false);
        });
    }
}
