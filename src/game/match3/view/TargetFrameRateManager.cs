using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.View.Flights;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Match3.View;

/// <summary>
/// Lets the game run at its full frame rate while something happens, and at half of it while the field rests or a still
/// popup is open. Even then a hint, a glow or a pressed button gets every frame: the half rate is for a picture that stands still.
/// </summary>
public sealed class TargetFrameRateManager
{
    public const int REGULAR = 60;
    public const int ON_ANIMATED_POPUP_SHOWED = 60;
    public const int ON_STATIC_POPUP_SHOWED = 30;
    public const int GAMEFIELD_IDLE = 30;

    private static readonly Shared<int> _stillRate = new();
    private static readonly Shared<bool> _comboMessageIsBeingShowing = new();
    private static readonly Shared<CancellationTokenSource?> _cancellationTokenSource = new();

    private readonly TargetFrameRateSettings _frameRateSettings = new();

    [InjectFromServiceLocator] private ISceneLoader _sceneLoader = null!;

    /// <summary>The full rate holds at once, a lower one whenever the picture stands still.</summary>
    public static void setFrameRate(int targetFrameRate)
    {
        _stillRate.value = targetFrameRate;
        Drawing.current.motion.isOn = targetFrameRate < REGULAR;
        applyFrameRate();
    }

    /// <summary>A swap begins on the field.</summary>
    public static void onStartSwitch(bool isGamefieldStable)
    {
        if (!isGamefieldStable || GameSession.findService<IMatchMonitor>() is not { } monitor)
            return;
        setFrameRate(REGULAR);
        monitor.onCombinationAssembled += onCombinationAssembled;

        void onCombinationAssembled(Combination combination)
        {
            monitor.onCombinationAssembled -= onCombinationAssembled;
            if (GameSession.findService<ILevelController>() is not { currentStatus: SessionStatus.WIN })
                calmDown().forget();
        }
    }

    public static void onShowComboMessage()
    {
        setFrameRate(REGULAR);
        _comboMessageIsBeingShowing.value = true;
    }

    public static void onHideComboMessage()
    {
        if (_cancellationTokenSource.value == null)
            setFrameRate(GAMEFIELD_IDLE);
        _comboMessageIsBeingShowing.value = false;
    }

    public static void onStartWinFlow() => setFrameRate(REGULAR);

    public static void onEntitiesStartFalling() => setFrameRate(REGULAR);

    /// <summary>Whether nobody waits for the field to come to rest.</summary>
    public static bool areNoMovingObjectsOnField() => _cancellationTokenSource.value == null;

    /// <summary>Ends when nothing moves on the field any more. A later wait ends an earlier one.</summary>
    public static async Task awaitGameFieldStable()
    {
        if (GameSession.findService<ILevelController>()?.levelModel is not { } model)
            return;
        _cancellationTokenSource.value?.Cancel();
        var own = new CancellationTokenSource();
        _cancellationTokenSource.value = own;
        await Delay.until(() => model.isGameFieldStable() && !_comboMessageIsBeingShowing.value
            && LevelFlyTargetViewHolder.flyTargetsView is not { flyingObjectsCount: > 0 },
            FramePhase.FixedStep, own.Token);
        _cancellationTokenSource.value = null;
    }

    /// <summary>Whether a popup goes on moving after it has appeared.</summary>
    public bool hasAnimation(BasePopup? popup) => _frameRateSettings.hasAnimation(popup);

    [OnFieldsInjected]
    private void onInitialized()
    {
        setFrameRate(REGULAR);
        World.current.onPhase(FramePhase.EndOfFrame, applyFrameRate);
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        watchPopups();
    }

    private static void applyFrameRate() =>
        World.current.clock.targetFrameRate = Drawing.current.motion.isStill ? _stillRate.value : REGULAR;

    private static async Task calmDown()
    {
        await awaitGameFieldStable();
        setFrameRate(GAMEFIELD_IDLE);
    }

    private void onSceneLoaded(Scenes scene)
    {
        // The field of a level that was left in the middle of a move never comes to rest.
        _cancellationTokenSource.value?.Cancel();
        _cancellationTokenSource.value = null;
        setFrameRate(REGULAR);
        watchPopups();
    }

    private void watchPopups()
    {
        if (GameSession.Instance?.getPopupManager() is { } popups)
            popups.onStartShowingPopup += onStartShowingPopup;
    }

    private void onStartShowingPopup(BasePopup popup)
    {
        setFrameRate(REGULAR);
        popup.onAppearanceComplete += onAppeared;

        void onAppeared()
        {
            popup.onAppearanceComplete = (popup.onAppearanceComplete - onAppeared)!;
            onPopupShown(popup);
        }
    }

    private void onPopupShown(BasePopup popup)
    {
        setFrameRate(hasAnimation(popup) ? ON_ANIMATED_POPUP_SHOWED : ON_STATIC_POPUP_SHOWED);
        popup.closeCallback += onClosed;
        popup.successCallback += onSuccess;
        popup.waitPopupClosing(() => setFrameRate(REGULAR));

        void onClosed(BasePopup closed)
        {
            popup.closeCallback = (popup.closeCallback - onClosed)!;
            setFrameRate(REGULAR);
        }

        void onSuccess()
        {
            popup.successCallback = (popup.successCallback - onSuccess)!;
            setFrameRate(REGULAR);
        }
    }
}
