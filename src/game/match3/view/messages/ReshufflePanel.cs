using Velmora.Game.Core.Constants;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>
/// Tells that no move is left, that the pieces are shuffled and, when even that has not helped, that no move is possible.
/// Its animation sets the pace; it waits for the pieces to land.
/// </summary>
public sealed class ReshufflePanel : Component
{
    [Field] private Label _noMovesText = null!;
    [Field] private Label _reshuffleText = null!;
    [Field] private Label _noPossibleMovesText = null!;

    private Animator _animatorComp = null!;
    private Action? _needToStartLogicReshuffle;
    private Action? _reshuffleAnimationEnded;
    private bool _isSucessReshuffle;

    /// <param name="needToStartLogicReshuffle">Called once, when the pieces may be shuffled.</param>
    public void showNoMovesText(Action needToStartLogicReshuffle)
    {
        _needToStartLogicReshuffle = needToStartLogicReshuffle;
        show(_noMovesText, "NoMoves");
    }

    /// <summary>The pieces have landed.</summary>
    /// <param name="isSucess">Whether there is a move now.</param>
    /// <param name="reshuffleAnimationEnded">Called once, when the player has read everything.</param>
    public void onEndReshuffle(bool isSucess, Action reshuffleAnimationEnded)
    {
        _isSucessReshuffle = isSucess;
        _reshuffleAnimationEnded = reshuffleAnimationEnded;
        _animatorComp.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);
    }

    // What follows is called by the animation.

    public void showReshuffleText() => show(_reshuffleText, GameVisualConstants.RESHUFFLE_TRIGGER_KEY);

    public void onShowReshuffleText()
    {
        var start = _needToStartLogicReshuffle;
        _needToStartLogicReshuffle = null;
        start?.Invoke();
    }

    public void hideReshuffleEnded()
    {
        if (_isSucessReshuffle)
            endAnimationSequence();
        else
            show(_noPossibleMovesText, "NoPossibleMoves");
    }

    public void noPossibleMovesEnded() => endAnimationSequence();

    protected override void onCreated()
    {
        _animatorComp = get<Animator>()!;
        show(null);
    }

    /// <summary>A level that is left in the middle of it must hear nothing more.</summary>
    protected override void onDisabled()
    {
        _needToStartLogicReshuffle = null;
        _reshuffleAnimationEnded = null;
        show(null);
    }

    private void endAnimationSequence()
    {
        show(null);
        var ended = _reshuffleAnimationEnded;
        _reshuffleAnimationEnded = null;
        ended?.Invoke();
    }

    private void show(Label text, string trigger)
    {
        show(text);
        _animatorComp.setTrigger(trigger);
    }

    private void show(Label? shown)
    {
        foreach (var text in new[] { _noMovesText, _reshuffleText, _noPossibleMovesText })
            text.enabled = text == shown;
    }
}
