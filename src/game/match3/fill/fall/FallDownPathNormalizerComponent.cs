/*
 * Gives every entry of a fall plan its time and dip, and turns its cells into world points for the
 * picture. The public createWaypoints walks the entries, and the private one gathers the points of
 * one piece in a shared list and copies them into the entry. Pieces without a view get no points.
 */
using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>Turns the ways of a plan into points in the world, for the pictures.</summary>
public sealed class FallDownPathNormalizerComponent : BaseComponent
{
    private const float UNDER_IN_PORTAL_HEIGHT_INDENT = 0.5f;
    private const float ABOVE_OUT_PORTAL_HEIGHT_INDENT = 0.5f;

    private readonly List<Vector3> _points = [];

    public void createWaypoints(FallGameFieldVO plan)
    {
        foreach (var data in plan.entityFallPositionData.Values)
        {
            data.fallingTime = animationParameters.FALLING_TIME;
            data.shakingPower = new Vector3(0, animationParameters.SHAKING_POWER, 0);
            if (data.entity.viewComponent != null)
                createWaypoints(data);
        }
    }

    private void createWaypoints(FallGameFieldVO.EntityPositionData data)
    {
        _points.Clear();
        var previous = data.startFallPosition;
        for (var i = 0; i < data.fallPath.Count; i++)
        {
            var segment = data.fallPath[i];
            var point = positionOf(segment.position);
            if (segment.isPortalEnter)
            {
                // For a way of A, then B through a portal, the points are A, under A, above B, B.
                // The in index is 1 and the out index 3, which is B itself.
                data.portalInWaypoints.Add(_points.Count);
                _points.Add(positionOf(previous) - new Vector3(0, UNDER_IN_PORTAL_HEIGHT_INDENT, 0));
                _points.Add(point + new Vector3(0, ABOVE_OUT_PORTAL_HEIGHT_INDENT, 0));
                data.portalOutWaypoints.Add(_points.Count);
            }
            if (i == data.fallPath.Count - 1)
                point.Y -= animationParameters.FALLING_SPAN;
            _points.Add(point);
            previous = segment.position;
        }
        // Plans use their entries again, so the array can still have the length of an earlier way.
        Array.Resize(ref data.animationWaypoints, _points.Count);
        _points.CopyTo(data.animationWaypoints);
    }

    private Vector3 positionOf(GridPosition position) => model.getCell(position)!.position;
}
