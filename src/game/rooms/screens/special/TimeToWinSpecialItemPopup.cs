using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>Shows the keepsake, and asks whether to play for it now.</summary>
public sealed class TimeToWinSpecialItemPopup : UnclosablePopup
{
    protected override bool comesUnasked => true;
}
