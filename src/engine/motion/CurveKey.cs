namespace Velmora.Engine;

/// <summary>One point of a curve, with the slopes at which the curve enters and leaves it.</summary>
public readonly record struct CurveKey(float time, float value, float slopeIn = 0, float slopeOut = 0);
