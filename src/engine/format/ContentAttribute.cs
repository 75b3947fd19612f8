namespace Velmora.Engine;

/// <summary>Marks the list among a type's data whose items stand directly in its element, without one for the list around them.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ContentAttribute : Attribute;
