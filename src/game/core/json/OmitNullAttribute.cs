namespace Velmora.Game.Core.Json;

/// <summary>
/// A member that keeps its default when the text holds null for it, and is left out of the text while it holds nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class OmitNullAttribute : Attribute;
