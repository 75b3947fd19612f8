using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Says that no move is left, and lets the pieces fly to their new cells.</summary>
public sealed class ReshuffleView : Component, IReshuffleView
{
    private const float LATEST_START = 0.12f;

    [Field] private ReshufflePanel _panel = null!;

    /// <summary>Speaks for the levels of this controller.</summary>
    public void attach(LevelController levelController)
    {
        levelController.reshuffleView = this;
        // A message that the last field has left unfinished would wait for ever, and the next shuffle with it.
        levelController.onLevelStarted += () =>
        {
            _panel.sceneObject.setActive(false);
            _panel.sceneObject.setActive(true);
        };
    }

    public void showNoMovesLabel(Action needToStartLogicReshuffle) => _panel.showNoMovesText(() =>
    {
        playShuffleSound();
        needToStartLogicReshuffle();
    });

    public void playShuffleSound() => SoundManager.play(SoundKeys.SHUFFLE);

    public void movePiece(Entity entity, Cell cell, float seconds)
    {
        if (entity.viewComponent is not EntityView piece)
            return;
        var delay = World.current.looks.range(0, LATEST_START);
        var way = cell.position - piece.transform.localPosition;
        var side = new Vector3(-way.Y, way.X, 0) * 0.25f;
        piece.flyTo((piece.transform.localPosition + cell.position) / 2 + side, cell.position, seconds - delay, delay);
    }

    public void endReshuffle(bool isSuccess, Action reshuffleAnimationEnded) => _panel.onEndReshuffle(isSuccess, reshuffleAnimationEnded);
}
