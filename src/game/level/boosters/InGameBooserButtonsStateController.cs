using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Tutorial.Mask;
using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Level.Boosters;

/// <summary>Knows which booster the player holds, and turns his taps and swipes on the field into its use.</summary>
public sealed class InGameBooserButtonsStateController : Component
{
    private const int ROOT_CANVAS_UI_ORDER = 1;
    private const int ROOT_CANVAS_DEFAULT_ORDER = -3;

    private static readonly Shared<Action<InGameBoosterTypes, Cell, Cell?>?> _onUseIngameBooster = new();

    [Field] private Canvas _rootCanvas = null!;

    private IReadOnlyList<InGameBoosterButton> _boosterButtons = [];
    private InGameBoosterButton? _activeButton;
    private LevelController? _levelController;
    private TutorialManager? _tutorManager;
    private GloveChoice _gloveChoice = null!;

    /// <summary>Raised when a booster has come down on its cell, and the level is to do its work.</summary>
    public static event Action<InGameBoosterTypes, Cell, Cell?>? onUseIngameBooster
    {
        add => _onUseIngameBooster.value += value;
        remove => _onUseIngameBooster.value -= value;
    }

    public bool isAnySelected => _activeButton is { IsSelectedCurrent: true };

    public bool canUseBooster => _levelController is { canUseBooster: true };

    /// <summary>The lesson that waits for the booster to be used, if one does.</summary>
    private InGameBoosterUseTutorialStep? lesson => _tutorManager?.getCurrentTutorialStep() as InGameBoosterUseTutorialStep;

    private bool isFieldAtRest =>
        _levelController!.levelModel.isGameFieldStable() && _levelController.commandFlowController.isWaitingUserInput();

    public static void useIngameBooster(InGameBoosterTypes type, Cell cellFrom, Cell? cellTo = null) =>
        _onUseIngameBooster.value?.Invoke(type, cellFrom, cellTo);

    /// <summary>The way of a swipe in columns and rows, which grow downwards.</summary>
    public static GridPosition getSwipeDirection(Vector2 swipeDelta) => Toucher.getNormalizedDirection(swipeDelta, false);

    public void Init(IReadOnlyList<InGameBoosterButton> boosterButtons, LevelController levelController, TutorialManager? tutorManager)
    {
        (_boosterButtons, _levelController, _tutorManager) = (boosterButtons, levelController, tutorManager);
        _gloveChoice = new GloveChoice(World.current.find<MaskCellHighlighter>(includeInactive: true));
        foreach (var button in boosterButtons)
        {
            button.buttonsController = this;
            button.clickCallback += onButtonClicked;
            button.useBooster += (_, _, _) => resetState();
        }
        // Whoever holds a booster could not make the swap that a lesson asks for.
        tutorManager?.onStepStarted += () =>
        {
            if (lesson == null)
                resetState();
        };
    }

    /// <summary>Puts back whatever was picked up.</summary>
    public void resetState()
    {
        if (_activeButton == null)
            return;
        _gloveChoice.clear();
        _activeButton.IsSelectedCurrent = false;
        _activeButton = null;
        layOut();
    }

    protected override void onEnabled() => Fingers.current.onUp += onFingerUp;

    protected override void onDisabled()
    {
        Fingers.current.onUp -= onFingerUp;
        resetState();
    }

    protected override void onFrame()
    {
        if (!canUseBooster)
            resetState();
        else if (!isAnySelected && lesson is { isWaiting: true } step)
            pickUpAgain(step.type);
    }

    /// <summary>The buttons rest during a lesson, so a booster that was refused must come back into the hand by itself.</summary>
    private void pickUpAgain(InGameBoosterTypes type)
    {
        if (_boosterButtons.FirstOrDefault(button => button.type == type) is { } button && button.getBoostersCount() > 0)
            button.clicked();
        else
            _tutorManager!.skip();
    }

    private void onButtonClicked(InGameBoosterButton button)
    {
        _activeButton = button;
        _levelController!.fieldClicklHandler.deselectSelectedCell();
        layOut();
    }

    /// <summary>While a booster is held, its button stands above the tint and the others below it.</summary>
    private void layOut()
    {
        Toucher.isBoosterSelected = isAnySelected;
        _rootCanvas.hasOwnOrder = isAnySelected;
        (_rootCanvas.sortingLayer, _rootCanvas.sortingOrder) =
            isAnySelected ? (SortingLayer.DEFAULT, ROOT_CANVAS_DEFAULT_ORDER) : (SortingLayer.UI, ROOT_CANVAS_UI_ORDER);
        foreach (var button in _boosterButtons)
            button.canvas.hasOwnOrder = button == _activeButton;
    }

    /// <summary>Aiming takes its time, so a touch counts however long it lasts.</summary>
    private void onFingerUp(Finger finger)
    {
        if (!isAnySelected || finger.isCancelled || finger.startedOverInterface)
            return;
        var cell = findCellAt(finger.startPosition);
        if (finger.scaledMovement.Length() >= Fingers.current.swipeDistance)
            onSwipe(cell, getSwipeDirection(finger.position - finger.startPosition));
        else if (cell != null)
            checkBoosterHit(cell);
    }

    private Cell? findCellAt(Vector2 screenPosition)
    {
        var place = Camera.main!.screenToWorld(screenPosition);
        return Array.Find(_levelController!.levelModel.getAllCells(),
            cell => LevelView.viewOf(cell)?.get<SpriteRenderer>()!.worldBounds.contains(place) == true);
    }

    private void checkBoosterHit(Cell cell)
    {
        if (!isOpen(cell))
            boosterMissCell();
        else if (_activeButton!.type == InGameBoosterTypes.GLOVE)
            handleGloveLogic(cell);
        else if (BoosterAim.wouldAct(_activeButton.type, cell))
            _activeButton.hitConfirmed(cell, null);
    }

    private void handleGloveLogic(Cell cell)
    {
        // A lesson has laid a mask of its own over the field.
        if (_gloveChoice.tap(cell, showsMask: lesson == null) is { } first)
            _activeButton!.hitConfirmed(first, cell);
    }

    private void onSwipe(Cell? start, GridPosition direction)
    {
        if (start?.getCellByPosition(start.positionInModel + direction) is not { } destination)
            boosterMissCell();
        else if (_activeButton!.type != InGameBoosterTypes.GLOVE)
            return;
        else if (!isOpen(start) || !isOpen(destination))
            boosterMissCell();
        else if (BoosterAim.wouldAct(_activeButton.type, start, destination))
            _activeButton.hitConfirmed(start, destination);
    }

    private bool isOpen(Cell cell) => isFieldAtRest && !_levelController!.gamefieldLocker.isCellLocked(cell);

    private void boosterMissCell()
    {
        if (lesson != null)
            return;
        SoundManager.play(UISoundKeys.SELECT);
        _activeButton!.playIconAnimation();
        resetState();
    }
}
