namespace Velmora.Engine;

/// <summary>How much of a picture shows: amount 0 to 1, where it begins and, for radial ones, which way it turns.</summary>
public readonly record struct Fill(FillMethod method, float amount, int origin = 0, bool clockwise = true);
