using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Level.Tutorial;

public sealed class TutorialPalmController : Component, ITutorialPalmController
{
    [Field] private SceneObject _palmTemplate = null!;

    private SceneObject? _palmInstance;

    /// <summary>The hand, once it has been needed.</summary>
    public SceneObject? palmInstance => exists(_palmInstance) ? _palmInstance : null;

    private Animator? animator => palmInstance?.get<Animator>();

    public void show(Cell? selectedCell, Cell? destinationCell)
    {
        place(selectedCell);
        if (selectedCell == null || selectedCell.positionInModel == destinationCell?.positionInModel)
            return;
        play(Triggers.DOUBLE);
        if (destinationCell != null)
            play(directionOf(destinationCell.positionInModel - selectedCell.positionInModel));
    }

    public void showTap(Cell? cell)
    {
        place(cell);
        play(Triggers.TAP);
    }

    public void hide()
    {
        forget();
        play(Triggers.HIDE);
    }

    private static string directionOf(GridPosition way) => way switch
    {
        { x: > 0 } => Triggers.RIGHT,
        { x: < 0 } => Triggers.LEFT,
        { y: > 0 } => Triggers.DOWN,
        _ => Triggers.UP,
    };

    private void place(Cell? cell)
    {
        if (cell == null || LevelView.viewOf(cell) is not { } view)
            return;
        if (palmInstance == null)
            _palmInstance = _palmTemplate.copy(view.transform);
        else
            palmInstance.transform.setParent(view.transform, keepWorldPlace: false);
        forget();
        palmInstance!.transform.localPosition = Vector3.Zero;
        palmInstance.transform.localRotation = Vector3.Zero;
    }

    /// <summary>What it was told in the same frame would else come after what it is told now.</summary>
    private void forget()
    {
        foreach (var trigger in Triggers.all)
            if (animator is { isInitialized: true } hand && hand.hasParameter(trigger))
                hand.resetTrigger(trigger);
    }

    private void play(string trigger)
    {
        if (animator is { isInitialized: true } hand && hand.hasParameter(trigger))
            hand.setTrigger(trigger);
    }

    private static class Triggers
    {
        public const string UP = "Up";
        public const string DOWN = "Down";
        public const string RIGHT = "Right";
        public const string LEFT = "Left";
        public const string TAP = "Tap";
        public const string DOUBLE = "Double";
        public const string HIDE = GameVisualConstants.HIDE_TRIGGER_KEY;

        public static readonly string[] all = [UP, DOWN, RIGHT, LEFT, TAP, DOUBLE, HIDE];
    }
}
