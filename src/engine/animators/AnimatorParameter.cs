namespace Velmora.Engine;

/// <summary>Something that code tells an animator.</summary>
public sealed record AnimatorParameter(string name, ParameterKind kind, float start);
