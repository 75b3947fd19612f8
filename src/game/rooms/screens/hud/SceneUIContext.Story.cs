/*
 * Translates the story's UIElement names into calls on the buttons and wallet meters of this
 * context. Showing and hiding tries the currency meters first, then the elements with methods of
 * their own, and last the plain buttons from findButton. Enabling and disabling tries the meters
 * through desaturateMeter and then the buttons from getButtonContext. The two lookups differ:
 * findButton answers null for a name it does not know, getButtonContext throws.
 */
using Velmora.Game.Economy;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>Finds, shows and hides them by the names that the story uses.</summary>
public sealed partial class SceneUIContext
{
    /// <summary>
    /// Knows SETTINGS_BUTTON, which findButton does not, but not CLASS_PROJECT, DAILY_LUCK or
    /// BONUS_CREDITS: those can be shown and hidden, but enabling or disabling them throws.
    /// </summary>
    public ButtonContext getButtonContext(UIElement element) => element switch
    {
        UIElement.PALETTE_BUTTON => _paletteButton,
        UIElement.SHOW_BOX_BUTTON => _openBoxButton,
        UIElement.PLAY_BUTTON => _playLevelButton,
        UIElement.BLUEPRINT_BUTTON => _blueprintButton,
        UIElement.ROOM_SELECTION => _roomSelectionButton,
        UIElement.SETTINGS_BUTTON => wallet.getSettingsButton(),
        UIElement.MESSAGES => _messagesButton,
        UIElement.GROUPS => _groupsButton,
        UIElement.SHOW_FULL_ROOM_BUTTON => _showFullRoomButton,
        UIElement.FB_BUTTON => _fbButton,
        UIElement.SPECIAL_OFFER => _specialOfferButton,
        _ => throw new NotImplementedException("No button stands for " + element),
    };

    public void showHideUIElement(bool showFlag, UIElement element)
    {
        // The order matters: findButton also knows the palette and box buttons, so their branches
        // must come before it or their own methods would be bypassed. An element that nothing here
        // knows, such as LIVES_METER, is ignored.
        if (meterOf(element) is { } currency)
            showHideWalletMeter(currency, showFlag);
        else if (element == UIElement.PALETTE_BUTTON)
            showHidePaletteButton(showFlag);
        else if (element == UIElement.SHOW_BOX_BUTTON)
            showHideBoxIconButton(showFlag);
        else if (element == UIElement.NEXT_ITEMS_BUTTON)
            showHideNextItemsButton(showFlag);
        else if (element == UIElement.BLUEPRINT_CLOSE_BUTTON)
            showHideBlueprintCloseButton(showFlag);
        else if (findButton(element) is not { } button)
            return;
        else if (showFlag)
            showButton(button);
        else
            hideButton(button);
    }

    public void showHideUIElementFSM(ActionArguments args) => showHideUIElement(args.showFlag, args.element);

    /// <summary>Plays the entrance of something that the player sees for the first time.</summary>
    public void showFirstTimeIntroduceAnimation(UIElement element)
    {
        // Meters and the blueprint's close button have no entrance here and are simply shown.
        // NEXT_ITEMS_BUTTON is picked out by hand because findButton does not know it.
        if (meterOf(element) is { } currency)
            showHideWalletMeter(currency, true);
        else if (element == UIElement.BLUEPRINT_CLOSE_BUTTON)
            showHideBlueprintCloseButton(true);
        else if ((element == UIElement.NEXT_ITEMS_BUTTON ? _nextDecorButton : findButton(element)) is { } button)
            introduceButton(button);
    }

    public void disableUIElementFSM(UIElement element)
    {
        // A meter is only turned grey, with 0 for no colour and 1 for full colour; anything else
        // must be a button, or getButtonContext throws.
        if (!desaturateMeter(element, 0))
            disableButtonFSM(element);
    }

    public void enableUIElementFSM(UIElement element)
    {
        if (!desaturateMeter(element, 1))
            enableButtonFSM(element);
    }

    public void disableButtonFSM(UIElement element) => disableButton(getButtonContext(element));

    public void enableButtonFSM(UIElement element) => enableButton(getButtonContext(element));

    public void setCanvasLayerAndSortOrder(CanvasName canvas, int sortOrder, string sortLayer)
    {
        // Any other canvas name, or a scene without this canvas, changes nothing.
        if (canvas != CanvasName.ROOM_MISC || World.current.find("Misc Elements Canvas")?.get<Canvas>() is not { } found)
            return;
        found.sortingOrder = sortOrder;
        // The layer name is matched without regard to case; one that does not parse keeps the old
        // layer, though the new order is already set.
        if (Enum.TryParse<SortingLayer>(sortLayer, true, out var layer))
            found.sortingLayer = layer;
    }

    /// <summary>
    /// Lives are not a currency, so LIVES_METER gives null here and desaturateMeter handles it
    /// separately.
    /// </summary>
    private static CurrencyTypes? meterOf(UIElement element) => element switch
    {
        UIElement.CRYSTALS_METER => CurrencyTypes.CRYSTALS,
        UIElement.COINS_METER => CurrencyTypes.COINS,
        _ => null,
    };

    /// <summary>
    /// Returns whether the element was a meter, which tells the callers if they still have to look
    /// for a button.
    /// </summary>
    private bool desaturateMeter(UIElement element, float saturation)
    {
        if (meterOf(element) is { } currency)
            desaturateWalletMeter(currency, saturation);
        else if (element == UIElement.LIVES_METER)
            desaturateLifeMeter(saturation);
        else
            return false;
        return true;
    }

    private ButtonContext? findButton(UIElement element) => element switch
    {
        UIElement.PALETTE_BUTTON => _paletteButton,
        UIElement.SHOW_BOX_BUTTON => _openBoxButton,
        UIElement.PLAY_BUTTON => _playLevelButton,
        UIElement.BLUEPRINT_BUTTON => _blueprintButton,
        UIElement.ROOM_SELECTION => _roomSelectionButton,
        UIElement.CLASS_PROJECT => _classProjectButton,
        UIElement.MESSAGES => _messagesButton,
        UIElement.GROUPS => _groupsButton,
        UIElement.DAILY_LUCK => _dailyLuckButton,
        UIElement.SHOW_FULL_ROOM_BUTTON => _showFullRoomButton,
        UIElement.FB_BUTTON => _fbButton,
        UIElement.SPECIAL_OFFER => _specialOfferButton,
        UIElement.BONUS_CREDITS => _bonusCreditsButton,
        _ => null,
    };
}
