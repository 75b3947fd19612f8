/*
 * Feeds two speech bubbles, each with a flag for whether it is seen and a text. Derived classes
 * decide the order of the phrases and call the show and hide methods; the phrases are looked up
 * here by number, from 0. Showing one side doesn't hide the other, so hideDialogs comes first
 * where only one may speak.
 */
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The speech bubbles of the two who live in the current room, with their phrases from the rooms' configuration.</summary>
public abstract class DialogContext : LocalizedContext
{
    /// <summary>
    /// Asked anew for each phrase, so the phrases follow the player into another room. Null counts
    /// as a room where nobody has anything to say.
    /// </summary>
    private readonly Func<RoomsConfig.Room?> _getCurrentRoom;

    protected DialogContext(ILocalizationManager localizationManager, Func<RoomsConfig.Room?> getCurrentRoom) : base(localizationManager)
    {
        _getCurrentRoom = getCurrentRoom;
        // The values exist from the start, so a view can bind to them before the first phrase.
        setLocalizedValue("", "leftDialog");
        setLocalizedValue("", "rightDialog");
        hideDialogs();
    }

    public string getLeftDialog(int numberOfDialog) => _getCurrentRoom()?.characters.left.getDialog(numberOfDialog) ?? "";

    public string getRightDialog(int numberOfDialog) => _getCurrentRoom()?.characters.right.getDialog(numberOfDialog) ?? "";

    public bool hasLeftDialog(int numberOfDialog) => getLeftDialog(numberOfDialog).Length > 0;

    public bool hasRightDialog(int numberOfDialog) => getRightDialog(numberOfDialog).Length > 0;

    public void showLeftDialog(int numberOfDialog) => show(getLeftDialog(numberOfDialog), "leftBubble", "leftDialog");

    public void showRightDialog(int numberOfDialog) => show(getRightDialog(numberOfDialog), "rightBubble", "rightDialog");

    /// <summary>
    /// Only the flag changes; the text stays until the next phrase replaces it.
    /// </summary>
    public void hideLeftDialog() => this["leftBubble"] = false;

    public void hideRightDialog() => this["rightBubble"] = false;

    public void hideDialogs()
    {
        hideLeftDialog();
        hideRightDialog();
    }

    private void show(string phrase, string bubble, string text)
    {
        // An empty phrase hides its bubble, so a missing one never leaves an empty bubble on
        // screen.
        this[bubble] = phrase.Length > 0;
        setLocalizedValue(phrase, text);
    }
}
