using System.Numerics;
using Velmora.Game.Core.Tasks;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Lets pieces with additional moves fly to the counter of moves, however many there are.</summary>
public sealed class FlyAdditinalMovesHelper : Component
{
    public const int DEFAULT_FLY_MOVES_COUNT = 16;

    private readonly Vector3[] _path = new Vector3[FlyTargetsView.pathSegmentsCount];

    private FlightPool<FlyAdditionalMoves> _additionalMoves = null!;

    /// <summary>Raised at each arrival. It is the callback of the latest request.</summary>
    public Action? itemFlyEnded { get; private set; }

    public void init()
    {
        var template = Resources.load<SceneObject>("Prefabs/GameScene/Flights/add_moves")!;
        _additionalMoves =
            new FlightPool<FlyAdditionalMoves>(template, transform, item => item.ItemFlyEnded += _ => itemFlyEnded?.Invoke());
        _additionalMoves.prepare(DEFAULT_FLY_MOVES_COUNT);
    }

    /// <summary>The caller has just set the help points of the curve.</summary>
    public void fly(Vector3 startPos, Vector3 endPos, Sprite? sprite, Bezier bezier, Action callback)
    {
        itemFlyEnded = callback;
        if (sceneObject.isActive)
            _additionalMoves.take().startFlyByPathToTarget(bezier.getPath(startPos.flat(), endPos.flat(), _path), sprite);
        else
            callback();
    }

    protected override void onDisabled() => _additionalMoves.items.ForEach(static item => item.complete());
}
