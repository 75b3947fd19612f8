using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Match3.View;

/// <summary>Knows which popups go on moving after they have appeared: they say so themselves.</summary>
public sealed class TargetFrameRateSettings
{
    public bool hasAnimation(BasePopup? popup) => popup is IAnimatedPopup;
}
