using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>
/// What is heard of the two in the lobby: a phrase for each "showDialog", left and right in turn, then silence, and all over again.
/// </summary>
public sealed class LobbyDialogContext : DialogContext
{
    public const string Name = "lobbyDialog";

    private int _currentDialogAction;

    public LobbyDialogContext(ILocalizationManager localizationManager, Func<RoomsConfig.Room?> getCurrentRoom)
        : base(localizationManager, getCurrentRoom) =>
        this["showDialog"] = (Action)performNextAction;

    public void performNextAction()
    {
        var phrases = hasLeftDialog(1) ? 4 : 2;
        var step = _currentDialogAction++ % (phrases + 1);
        hideDialogs();
        if (step == phrases)
            return;
        if (step % 2 == 0)
            showLeftDialog(step / 2);
        else
            showRightDialog(step / 2);
    }
}
