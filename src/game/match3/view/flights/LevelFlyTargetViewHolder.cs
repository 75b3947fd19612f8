using System.Numerics;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Sets up the flights of the game scene, makes them known, and hooks them to each level.</summary>
public sealed class LevelFlyTargetViewHolder : Component
{
    private static readonly Shared<FlyTargetsView?> _flyTargetsView = new();

    [Field] private FlyTargetsView _levelFlyTargets = null!;

    /// <summary>Null until a field has been on the screen, and after its scene is gone.</summary>
    public static FlyTargetsView? flyTargetsView => exists(_flyTargetsView.value) ? _flyTargetsView.value : null;

    /// <summary>A level begins. Its model takes the hooks with it when it ends.</summary>
    public void showLevel(LevelController level)
    {
        _levelFlyTargets.sceneObject.setActive(true);
        _levelFlyTargets.setupTargetData();
        level.levelModel.onTargetCollect += onTargetCollect;
        level.entityControllersKeeper.get<AdditionalMovesController>()!.fly = flyMoves;
    }

    protected override void onCreated()
    {
        _levelFlyTargets.initialize(LevelSize.getMaxSizLevel());
        _flyTargetsView.value = _levelFlyTargets;
    }

    private void onTargetCollect(Cell cell, int targetType, Target target) =>
        _levelFlyTargets.onTargetCollect(cell.positionInModel, placeOf(cell), targetType, target);

    private void flyMoves(Entity piece, Action onArrived)
    {
        if (_levelFlyTargets.GetLeftPanelMovesPosition is not { } getCounterPosition)
        {
            onArrived();
            return;
        }
        var start = placeOf(piece.cell!);
        _levelFlyTargets.setupBezierControlPoints(start);
        _levelFlyTargets.movesHelper.fly(start, getCounterPosition(), EntityPictures.find(piece), _levelFlyTargets.bezier, onArrived);
    }

    /// <summary>The flights lie in the field, so that they have its scale.</summary>
    private Vector3 placeOf(Cell cell) => new(transform.toWorld(new Vector2(cell.position.X, cell.position.Y)), 0);
}
