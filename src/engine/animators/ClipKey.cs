namespace Velmora.Engine;

/// <summary>A value at a time, as the file writes it, and how the way to it is eased.</summary>
internal readonly record struct ClipKey(float time, string value, Ease ease);
