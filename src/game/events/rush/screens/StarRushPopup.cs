/*
 * Creates the reveal animators from the scene object once the popup exists, and hides them after
 * the base has handled a press on close.
 */
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>The intro and the leaderboard of the star rush.</summary>
public sealed class StarRushPopup : ClosablePopup, IAnimatedPopup
{
    private RevealAnimators? _revealAnimators;

    public override void onCloseClicked()
    {
        base.onCloseClicked();
        _revealAnimators?.hide();
    }

    protected override void onCreated()
    {
        base.onCreated();
        _revealAnimators = new RevealAnimators(sceneObject);
    }
}
