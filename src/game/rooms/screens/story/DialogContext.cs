using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The speech bubbles of the two who live in the current room, with their phrases from the rooms' configuration.</summary>
public abstract class DialogContext : LocalizedContext
{
    private readonly Func<RoomsConfig.Room?> _getCurrentRoom;

    protected DialogContext(ILocalizationManager localizationManager, Func<RoomsConfig.Room?> getCurrentRoom) : base(localizationManager)
    {
        _getCurrentRoom = getCurrentRoom;
        setLocalizedValue("", "leftDialog");
        setLocalizedValue("", "rightDialog");
        hideDialogs();
    }

    protected string getLeftDialog(int numberOfDialog) => _getCurrentRoom()?.characters.left.getDialog(numberOfDialog) ?? "";

    protected string getRightDialog(int numberOfDialog) => _getCurrentRoom()?.characters.right.getDialog(numberOfDialog) ?? "";

    protected bool hasLeftDialog(int numberOfDialog) => getLeftDialog(numberOfDialog).Length > 0;

    protected void showLeftDialog(int numberOfDialog) => show(getLeftDialog(numberOfDialog), "leftBubble", "leftDialog");

    protected void showRightDialog(int numberOfDialog) => show(getRightDialog(numberOfDialog), "rightBubble", "rightDialog");

    protected void hideDialogs()
    {
        this["leftBubble"] = false;
        this["rightBubble"] = false;
    }

    private void show(string phrase, string bubble, string text)
    {
        this[bubble] = phrase.Length > 0;
        setLocalizedValue(phrase, text);
    }
}
