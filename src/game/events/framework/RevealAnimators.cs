using Velmora.Game.Core.Ui;

namespace Velmora.Game.Events.Framework;

/// <summary>The parts of a popup that leave by an animation of their own when it closes.</summary>
public sealed class RevealAnimators(SceneObject popup)
{
    private readonly List<UIRevealAnimator> _all = popup.getAllInChildren<UIRevealAnimator>();

    public void hide() => _all.ForEach(static part => part.hide());
}
