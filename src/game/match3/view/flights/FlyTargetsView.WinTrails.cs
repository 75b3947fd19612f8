using System.Numerics;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>The lights that bring the moves left after a win to the field.</summary>
public sealed partial class FlyTargetsView
{
    /// <summary>Five set out each second, and each is out for a little over three.</summary>
    private const int READY_WIN_TRAILS = 18;

    private FlightPool<WinBonusTrail> _winTrails = null!;

    /// <summary>A light runs from the counter of moves to a place in the world, and calls back when it is there.</summary>
    public void showSpawnWinBonusEffectFromLeftSide(Vector3 bonusPosition, Action? complete)
    {
        // Without a screen around the field it comes from the edge of the picture.
        var start = GetLeftPanelMovesPosition?.Invoke() ?? new Vector3(Camera.main?.worldRect.x ?? 0, 0, 0);
        showSpawnWinBonusEffectWithRandomShift(bonusPosition, complete, start);
    }

    public void showSpawnWinBonusEffectWithRandomShift(Vector3 bonusPosition, Action? complete, Vector3 startPosition) =>
        showSpawnWinBonusEffect(bonusPosition, complete, startPosition, FlightPaths.pickShift());

    /// <summary>The light sets out towards the point that lies by the shift beside its start.</summary>
    public void showSpawnWinBonusEffect(Vector3 bonusPosition, Action? complete, Vector3 startPosition, Vector2 shift)
    {
        bezier.pullTowards(startPosition.flat() + new Vector3(shift, 0));
        launchTrailEffect(complete, bezier.getPath(startPosition.flat(), bonusPosition.flat(), _path),
            GameVisualConstants.WIN_BONUS_TRAIL_FLY_TIME);
    }

    public void launchTrailEffect(Action? complete, ReadOnlySpan<Vector3> path, float flyTime)
    {
        if (sceneObject.isActive)
            _winTrails.take().launch(path, flyTime, complete);
        else
            complete?.Invoke();
    }

    private void initWinBonusTrails()
    {
        var template = Resources.load<SceneObject>(ApplicationConstants.TEMPLATE_EFFECTS_PATH + "bonus_maker_trail")!;
        _winTrails = new FlightPool<WinBonusTrail>(template, transform);
        _winTrails.prepare(READY_WIN_TRAILS);
    }
}
