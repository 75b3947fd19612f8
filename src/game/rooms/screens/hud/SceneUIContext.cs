/*
 * Keeps the buttons around the room as named child contexts and shows, hides or greys them out,
 * singly or together. The constructor registers them through add, which also puts them on the list
 * that the group methods walk, or through addCopy, which leaves them off it. Locked buttons are
 * remembered in a set apart from hiding, and showing asks getInteractableStatusFor, so a lock
 * survives showButtons and hideFullRoom. showFullRoom and hideFullRoom belong together, while
 * showButtons undoes enterCustomizeMode. Wallet meters are not held here: those calls go on to the
 * WalletContext of the model, which must be attached by then.
 */
using Velmora.Game.Economy;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Core.Constants.GameVisualConstants;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>
/// The buttons around the room. It lives as long as the game, so that a button that the story has disabled stays so when
/// the room is loaded again.
/// </summary>
public sealed partial class SceneUIContext : DataContext
{
    public const string NAME = "sceneUI";
    public const int kFrontSortingOrder = 6;
    public const int kUsualSortingOrder = 2;

    /// <summary>
    /// The currency meters that go away in the full view. Lives and settings are no currencies, so
    /// showHideAroundButtons switches them by calls of their own.
    /// </summary>
    private static readonly CurrencyTypes[] _walletMeters =
        [CurrencyTypes.CRYSTALS, CurrencyTypes.COINS, CurrencyTypes.TICKETS, CurrencyTypes.ANIMATION_CREDITS];

    private readonly ButtonContext _blueprintButton;
    private readonly ButtonContext _roomSelectionButton;
    private readonly ButtonContext _classProjectButton;
    private readonly ButtonContext _dailyLuckButton;
    private readonly ButtonContext _messagesButton;
    private readonly PlayLevelButtonContext _playLevelButton;
    private readonly PlayLevelButtonContext _fakePlayLevelButton;
    private readonly ButtonContext _groupsButton;
    private readonly ButtonContext _showFullRoomButton;
    private readonly ButtonContext _fbButton;
    private readonly ButtonContext _nextDecorButton;
    private readonly OpenBoxButtonContext _openBoxButton;
    private readonly ButtonContext _paletteButton;
    private readonly ButtonContext _specialOfferButton;
    private readonly ButtonContext _bonusCreditsButton;
    private readonly FakeButtonContext _fakeBonusCreditsButton;
    private readonly ButtonContext _roomProgressBar;
    private readonly ButtonContext _eventHub;
    /// <summary>
    /// What the group methods act on, in the order of adding. The initializer runs before the
    /// constructor body, and add relies on that.
    /// </summary>
    private readonly List<ButtonContext> _allButtons = [];
    /// <summary>
    /// The locked buttons, compared by identity. Hiding and showing only read or ignore this set;
    /// disableButton and enableButton are what change it.
    /// </summary>
    private readonly HashSet<ButtonContext> _disabledUIElements = new(ReferenceEqualityComparer.Instance);

    public SceneUIContext()
    {
        showFullModeActive = false;
        _blueprintButton = add<ButtonContext>("blueprintBtn");
        _classProjectButton = add<ButtonContext>("classProjectBtn");
        _roomSelectionButton = add<ButtonContext>("roomSelectionBtn");
        _dailyLuckButton = add<ButtonContext>("dailyLuckBtn");
        _messagesButton = add<ButtonContext>("messagesBtn");
        _playLevelButton = add<PlayLevelButtonContext>("playLevelBtn");
        // Registered by name but kept off _allButtons, so showButtons does not bring it up beside
        // the real button.
        _fakePlayLevelButton = addCopy<PlayLevelButtonContext>("fakePlayLevelBtn");
        _groupsButton = add<ButtonContext>("groupsBtn");
        _showFullRoomButton = add<ButtonContext>("showFullRoom");
        _fbButton = add<ButtonContext>("fbButton");
        _nextDecorButton = add<ButtonContext>("nextDecorBtn");
        _openBoxButton = add<OpenBoxButtonContext>("openBoxBtn");
        _paletteButton = add<ButtonContext>("paletteBtn");
        _specialOfferButton = add<ButtonContext>("specialOfferBtn");
        _bonusCreditsButton = add<ButtonContext>("bonusCreditsBtn");
        _fakeBonusCreditsButton = addCopy<FakeButtonContext>("fakeBonusCreditsBtn");
        _roomProgressBar = add<ButtonContext>("roomProgressBar");
        _eventHub = add<ButtonContext>("eventHub");
    }

    /// <summary>Everything is hidden so that the room can be seen whole.</summary>
    public bool showFullModeActive
    {
        get => getValue<bool>();
        private set => setValue(value);
    }

    /// <summary>
    /// Looked up anew at each use. Without a model, or without a wallet in it, the call that
    /// follows throws, whereas showHideBlueprintCloseButton then does nothing.
    /// </summary>
    private WalletContext wallet => model!.getContext<WalletContext>(WalletContext.NAME)!;

    /// <summary>Adds a button that comes and goes with all the others.</summary>
    public T add<T>(string name) where T : ButtonContext, new()
    {
        var button = addCopy<T>(name);
        // This entry is what makes showButtons, hideButtons and disableAllBut reach the button.
        // One that is added late gets no show or hide until the next such call.
        _allButtons.Add(button);
        return button;
    }

    /// <summary>
    /// Sets the show trigger and clears the hide and tutorial ones, so that neither is left pending
    /// against it. A locked button appears but takes no taps. The group methods invoke show without
    /// touching triggers.
    /// </summary>
    public void showButton(ButtonContext button)
    {
        button.trigger = SHOW_TRIGGER_KEY;
        button.resetTrigger = HIDE_TRIGGER_KEY;
        button.resetTrigger = SHOW_TUTOR_TRIGGER_KEY;
        button.show.invoke();
        button.interactable = getInteractableStatusFor(button);
    }

    /// <summary>
    /// The mirror of showButton. Taps are switched off without an entry in the disabled set, so the
    /// next showing can switch them on again.
    /// </summary>
    public void hideButton(ButtonContext button)
    {
        button.trigger = HIDE_TRIGGER_KEY;
        button.resetTrigger = SHOW_TRIGGER_KEY;
        button.resetTrigger = SHOW_TUTOR_TRIGGER_KEY;
        button.hide.invoke();
        button.interactable = false;
    }

    public void introduceButton(ButtonContext button) => button.introduce.invoke();

    /// <summary>Greys a button out until it is enabled again, however often it is shown meanwhile.</summary>
    public void disableButton(ButtonContext button)
    {
        button.interactable = false;
        button.saturation = 0;
        _disabledUIElements.Add(button);
    }

    /// <summary>
    /// Lifts the lock and brings saturation from 0 back to 1. Taps are accepted at once, without
    /// waiting for the next showing.
    /// </summary>
    public void enableButton(ButtonContext button)
    {
        button.interactable = true;
        button.saturation = 1;
        _disabledUIElements.Remove(button);
    }

    /// <summary>Greys out all that take taps but this one, also those that a feature has added, and says which they were.</summary>
    public ButtonContext[] disableAllBut(ButtonContext button)
    {
        // Buttons already locked are left out, so the result holds just those that this call greys
        // out. With A, B and C, of which C is locked, disableAllBut(A) returns B alone, and
        // enabling the result later leaves C locked.
        ButtonContext[] others = [.. _allButtons.Where(other => other != button && getInteractableStatusFor(other))];
        Array.ForEach(others, disableButton);
        return others;
    }

    /// <summary>
    /// True means that no lock is set, not that the button is on screen: a hidden button without a
    /// lock also gives true.
    /// </summary>
    public bool getInteractableStatusFor(ButtonContext button) => !_disabledUIElements.Contains(button);

    public void showButtons()
    {
        // What the palette and the view of the whole room have switched off comes back with the rest.
        showFullModeActive = false;
        // enterCustomizeMode clears visible on this button and showFullRoom on the blueprint
        // button, so both flags have to be set again besides invoking show.
        _showFullRoomButton.visible = true;
        _blueprintButton.visible = true;
        showButtonsExcept(null);
    }

    /// <summary>
    /// Without a list no button is spared. Spared buttons keep their state, and the disabled set is
    /// not touched, so a later showing still knows which ones are locked.
    /// </summary>
    public void hideButtons(IReadOnlyCollection<ButtonContext>? exceptList = null)
    {
        // The full view ends unless its own button is spared. showFullRoom spares it and keeps the
        // flag it has just set; enterCustomizeMode spares the palette alone and so drops the flag.
        // A null list drops it too.
        if (exceptList?.Contains(_showFullRoomButton) != true)
            showFullModeActive = false;
        foreach (var button in _allButtons)
        {
            if (exceptList?.Contains(button) == true)
                continue;
            button.hide.invoke();
            button.interactable = false;
        }
    }

    /// <summary>Leaves only the palette, with which the player changes the looks of the furniture.</summary>
    public void enterCustomizeMode()
    {
        hideButtons([_paletteButton]);
        // Cleared on top of the hiding above. showButtons sets it again, hideFullRoom does not.
        _showFullRoomButton.visible = false;
    }

    /// <summary>
    /// The flag may be set before hideButtons because the list passed there holds the full-room
    /// button, which also stays as it was.
    /// </summary>
    public void showFullRoom()
    {
        showFullModeActive = true;
        hideButtons([_showFullRoomButton]);
        showHideAroundButtons(false);
    }

    public void hideFullRoom()
    {
        showFullModeActive = false;
        // showFullRoom has left this button alone, so it is skipped on the way back as well.
        showButtonsExcept(_showFullRoomButton);
        showHideAroundButtons(true);
    }

    /// <summary>Shown alone, the palette is the only way out of its mode, so it has to take taps again.</summary>
    public void showHidePaletteButton(bool isShown)
    {
        (isShown ? _paletteButton.show : _paletteButton.hide).invoke();
        // Showing respects a lock; hiding leaves interactable as it was.
        if (isShown)
            _paletteButton.interactable = getInteractableStatusFor(_paletteButton);
    }

    public void showHideBoxIconButton(bool isShown) => (isShown ? _openBoxButton.show : _openBoxButton.hide).invoke();

    public void showHideNextItemsButton(bool isShown) => (isShown ? _nextDecorButton.show : _nextDecorButton.hide).invoke();

    public void showHideBlueprintCloseButton(bool isShown) =>
        model?.getContext<BlueprintContext>(BlueprintContext.NAME)?.showCloseButton(isShown);

    /// <summary>
    /// Switches visible and does not invoke show or hide, so showButton alone does not undo it.
    /// </summary>
    public void showHideBlueprintButton(bool isShown) => _blueprintButton.visible = isShown;

    public void showHideWalletMeter(CurrencyTypes currency, bool isShown) => wallet.setMeterVisible(currency, isShown);

    public void desaturateWalletMeter(CurrencyTypes currency, float saturation) => wallet.desaturateMeter(currency, saturation);

    public void desaturateLifeMeter(float saturation) => wallet.desaturateLifeMeter(saturation);

    public void showHideSettingsBtn(bool isShown) => wallet.setSettingsMeterVisible(isShown);

    public void showHideLivesBtn(bool isShown) => wallet.setLivesMeterVisible(isShown);

    public void setBoxButtonCompleted(bool status) => _openBoxButton.setCompleted = status;

    public void showEventsHub() => _eventHub.show.invoke();

    public void showFakePlayLevelButton() => showInFront(_fakePlayLevelButton);

    public void hideFakePlayLevelButton() => putBack(_fakePlayLevelButton);

    public void setFakePlayLevelButtonAnimatorTrigger(string trigger) => _fakePlayLevelButton.trigger = trigger;

    public void showFakeBonusCreditsButton() => showInFront(_fakeBonusCreditsButton);

    public void hideFakeBonusCreditsButton() => putBack(_fakeBonusCreditsButton);

    /// <summary>
    /// There is no copy for this one: the wallet's own meter is switched, the same that
    /// showFullRoom hides and hideFullRoom shows.
    /// </summary>
    public void showFakeAnimationCreditsButton() => showHideWalletMeter(CurrencyTypes.ANIMATION_CREDITS, true);

    public void hideFakeAnimationCreditsButton() => showHideWalletMeter(CurrencyTypes.ANIMATION_CREDITS, false);

    /// <summary>Where flying rewards go.</summary>
    public Transform? getFakePlayButtonTransform() => _fakePlayLevelButton.getTransform?.Invoke();

    /// <summary>
    /// Lifts the copy from sorting order 2 to 6, and putBack returns it. Neither touches
    /// interactable.
    /// </summary>
    private static void showInFront(FakeButtonContext button)
    {
        button.show.invoke();
        button.sortingOrder = kFrontSortingOrder;
    }

    private static void putBack(FakeButtonContext button)
    {
        button.hide.invoke();
        button.sortingOrder = kUsualSortingOrder;
    }

    /// <summary>A stand-in that is shown in front of popups, and only when it is asked for.</summary>
    private T addCopy<T>(string name) where T : ButtonContext, new()
    {
        var button = new T();
        registerContext(name, button);
        return button;
    }

    /// <summary>
    /// Null skips nothing, since add puts no null on the list.
    /// </summary>
    private void showButtonsExcept(ButtonContext? except)
    {
        foreach (var button in _allButtons)
        {
            if (button == except)
                continue;
            button.show.invoke();
            button.interactable = getInteractableStatusFor(button);
        }
    }

    /// <summary>
    /// Covers what the group methods leave out: the blueprint button's visible flag and the
    /// settings, lives and currency meters of the wallet. The palette is also on the list and
    /// merely gets the same command twice.
    /// </summary>
    private void showHideAroundButtons(bool isShown)
    {
        showHideBlueprintButton(isShown);
        showHidePaletteButton(isShown);
        showHideSettingsBtn(isShown);
        showHideLivesBtn(isShown);
        foreach (var currency in _walletMeters)
            showHideWalletMeter(currency, isShown);
    }
}
