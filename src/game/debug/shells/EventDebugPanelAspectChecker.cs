using Velmora.Game.Core.Ui;

namespace Velmora.Game.Debug.Shells;

/// <summary>Makes its object as large as the shape of the screen allows.</summary>
public sealed class EventDebugPanelAspectChecker : Component
{
    public const float SCALE_4x3 = 1.1f;
    public const float SCALE_DEFAULT = 1.25f;

    protected override void onEnabled() => transform.localScale = new(ScreenUtils.isAspectRatio4x3() ? SCALE_4x3 : SCALE_DEFAULT);
}
