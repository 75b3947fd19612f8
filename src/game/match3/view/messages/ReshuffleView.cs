using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Says that no move is left, and lets the pieces fly to their new cells.</summary>
public sealed class ReshuffleView : Component, IReshuffleView
{
    private const float READING_TIME = 1;
    private const float LATEST_START = 0.12f;

    [Field] private SceneObject _message = null!;
    [Field] private Label _text = null!;

    private ILevelController _controller = null!;

    /// <summary>Speaks for the levels of this controller, whose clocks decide when a shuffle begins.</summary>
    public void attach(LevelController levelController)
    {
        _controller = levelController;
        levelController.reshuffleView = this;
    }

    public void showNoMovesLabel(Action needToStartLogicReshuffle)
    {
        _text.text = FieldTexts.get("shuffle", "No moves left. Shuffling!");
        _message.setActive(true);
        _controller.levelModel.clock.after(READING_TIME, () =>
        {
            SoundManager.play(SoundKeys.SHUFFLE);
            needToStartLogicReshuffle();
        });
    }

    public void movePiece(Entity entity, Cell cell, float seconds)
    {
        if (entity.viewComponent is not EntityView piece)
            return;
        var delay = World.current.looks.range(0, LATEST_START);
        var way = cell.position - piece.transform.localPosition;
        var side = new Vector3(-way.Y, way.X, 0) * 0.25f;
        piece.flyTo((piece.transform.localPosition + cell.position) / 2 + side, cell.position, seconds - delay, delay);
    }

    public void endReshuffle(bool isSuccess, Action reshuffleAnimationEnded)
    {
        _message.setActive(false);
        reshuffleAnimationEnded();
    }
}
