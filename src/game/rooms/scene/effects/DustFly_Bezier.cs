namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>In a curve; to a place nearby, in a loop.</summary>
public sealed class DustFly_Bezier : DustFly
{
    private const float SPEED_TO_FLY_ONE_UNIT = 4.416f;
    private const float MIN_ALLOW_DISTANCE = 1.5f;
    private const float defaultSecondPointIndent = 3;

    private bool _useSingleHelperPoint;
    private float _firtsPointIndent;
    private float _secondPointIndent;

    /// <summary>Takes whether one point bends the curve, the indent of the first, and unless that is all, of the second.</summary>
    public override void setup(params object[] arguments)
    {
        (_useSingleHelperPoint, _firtsPointIndent) = ((bool)arguments[0], (float)arguments[1]);
        if (!_useSingleHelperPoint)
            _secondPointIndent = (float)arguments[2];
    }

    public override void start()
    {
        var isFar = flyDistance > MIN_ALLOW_DISTANCE;
        var first = isFar
            ? DustFlyHelper.setupFirstHelpPoint(place, _finishPos, Z_POSITION)
            : DustFlyHelper.setupFirstHelpPoint_ByIndent(place, _finishPos, Z_POSITION, _firtsPointIndent);
        var indent = !isFar && _secondPointIndent == 0 ? defaultSecondPointIndent : _secondPointIndent;
        flyInCurve(first, isFar && _useSingleHelperPoint
            ? first
            : DustFlyHelper.setupSecondHelpPoint_ByIndent(place, _finishPos, Z_POSITION, indent), SPEED_TO_FLY_ONE_UNIT);
    }
}
