namespace Velmora.Game.Level.Moves;

/// <summary>Slides the row of offers by one place.</summary>
public sealed class OutOfMovesOffersMoveController
{
    private const float MOVE_OFFSET = 1580;
    private const float MOVE_TIME = 0.5f;

    private bool _isInMove;

    /// <summary>The offer in view.</summary>
    public int CurerntIndex { get; private set; }

    /// <param name="containerTransform">The row.</param>
    /// <param name="direction">The way the finger went: -1 brings the next offer.</param>
    /// <param name="length">How many there are.</param>
    /// <param name="onMoveComplete">Called at the end of a slide.</param>
    public void Move(Transform containerTransform, int direction, int length, Action? onMoveComplete)
    {
        var index = CurerntIndex - direction;
        if (index < 0 || index >= length || _isInMove)
            return;
        (CurerntIndex, _isInMove) = (index, true);
        containerTransform.tweenAnchoredPosition(containerTransform.anchoredPosition with { X = -index * MOVE_OFFSET }, MOVE_TIME)
            .onComplete(() =>
            {
                _isInMove = false;
                onMoveComplete?.Invoke();
            });
    }
}
