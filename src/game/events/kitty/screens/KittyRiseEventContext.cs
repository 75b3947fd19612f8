/*
 * Holds the state that the climb's popup and icon are bound to, and is what the flows use to open,
 * switch and close that popup. Opening goes through show, which sets the face and then asks the
 * popup manager. Buttons arrive by name through the entries made in the constructor: the icon
 * starts KittyRiseIconFlow, and the next button calls whoever has subscribed. Play-back is left to
 * KittyRiseAnimationHandler, which finds the context by NAME and opens the popup through it.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Kitty.Flows;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>Opens, switches and closes the climb's popup, and answers its buttons and its icon.</summary>
public sealed class KittyRiseEventContext : DataContext
{
    public const string NAME = "kittyRise";

    /// <summary>
    /// Asked at each use, so the manager is not needed when the context is made.
    /// </summary>
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly KittyRiseAnimationHandler _animationHandler = new();

    [InjectFromServiceLocator] private readonly IKittyRiseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;

    private Action? _onNextBtnPressed;

    public KittyRiseEventContext(Func<IPopupManager> getPopupManager)
    {
        _getPopupManager = getPopupManager;
        (closeBtnActive, playBtnActive) = (true, true);
        this["iconBtnPressed"] = (Action)onIconPressed;
        this["nextBtnPressed"] = (Action)onNextPressed;
        // Opens the page outside any flow, so unless a flow is listening, the next button merely
        // hides it again.
        this["infoBtnPressed"] = () => showJoinToEventPopupActive(true);
        this["playBtnPressed"] = () =>
        {
            // The popup is told to close before the command runs; without a model no command
            // follows.
            closeKittyRisePopup();
            model?.runCommand(PlayWithEvents.COMMAND);
        };
    }

    /// <summary>Called when a popup that <see cref="closeKittyRisePopup"/> has closed is gone.</summary>
    public Action popupClosed { get; set; } = static () => { };

    public KittyRiseStatusState statusState { get => getValue<KittyRiseStatusState>(); private set => setValue(value); }

    /// <summary>Whether the page that explains the event lies over the climb.</summary>
    public bool joinActive { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>
    /// Flows switch this off for their show and must switch it on again, as the value stays for the
    /// next popup.
    /// </summary>
    public bool closeBtnActive { get => getValue<bool>(); set => setValue(value); }

    public bool playBtnActive { get => getValue<bool>(); set => setValue(value); }

    /// <summary>A climb that is finished and paid has nothing more to show.</summary>
    public bool canPressBtnIcon => _dataHolder.getData() is var data && (!data.isCompleted || !data.isJoined() || data.hasReward());

    /// <summary>Null where it has not been made yet.</summary>
    public KittyRisePopup? popup => _getPopupManager().getPopup<KittyRisePopup>(false);

    public KittyRisePopup? showKittyRiseJoinPopup()
    {
        var (shown, data) = (show(KittyRiseStatusState.Default), _dataHolder.getData());
        shown?.setRewards(data.rewards);
        shown?.setPlatforms(data.getPlatformsLevels());
        shown?.showAt(data.totalProgression);
        // Comes after show, which clears the flag.
        joinActive = true;
        return shown;
    }

    public KittyRisePopup? showKittyRiseDefaultPopup() => show(KittyRiseStatusState.Default);

    public void showKittyRiseDefaultPopup(KittyRiseData kittyRiseData) => showKittyRiseDefaultPopup()?.setRewards(kittyRiseData.rewards);

    public KittyRisePopup? showKittyRiseExpirePopup() => show(KittyRiseStatusState.TimeIsOver);

    public void showKittyRiseCompleteEventPopup() => show(KittyRiseStatusState.CompleteEvent)?.startWinAnimation();

    public void awaitKittyRisePopupClosing(Action action) => _getPopupManager().getPopup<KittyRisePopup>(true)?.waitPopupClosing(action);

    public void closeKittyRisePopup()
    {
        // Registered before the hiding starts, and only for a popup on the scene, so popupClosed
        // is not called for a close that had nothing to close.
        if (popup is { IsActiveOnScene: true })
            awaitKittyRisePopupClosing(popupClosed);
        _getPopupManager().hideIfOpen<KittyRisePopup>();
    }

    public void subscribeOnNextBtnPressed(Action action) => _onNextBtnPressed += action;

    public void unsubscribeOnNextBtnPressed(Action action) => _onNextBtnPressed -= action;

    public void showJoinToEventPopupActive(bool isActive) => joinActive = isActive;

    public void setAppearAfterWinPopupTrigger()
    {
        // The reset goes before the set; the other way round it would follow the trigger that was
        // just set.
        this["popupResetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
        this["popupSetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
    }

    /// <summary>Ends when the history has been played back; the popup stays open.</summary>
    public Task showKittyRisePopupWithAnimations() =>
        _animationHandler.playHistory(_playerPersistenceManager.player.kittyRiseSaveData, _dataHolder.getData());

    private KittyRisePopup? show(KittyRiseStatusState state)
    {
        (statusState, joinActive) = (state, false);
        return _getPopupManager().showPopup<KittyRisePopup>();
    }

    private void onIconPressed()
    {
        // A finished and paid climb ignores the press; otherwise the stage decides whether the
        // flow may play now.
        if (canPressBtnIcon)
            _stage.playIfFree(() => _flows.create<KittyRiseIconFlow>().executeAsync());
    }

    private void onNextPressed()
    {
        joinActive = false;
        // Null when no flow waits for the press. KittyRiseFlow.explain is told here that the
        // player has gone on.
        _onNextBtnPressed?.Invoke();
    }
}
