namespace Velmora.Engine;

/// <summary>
/// Marks a member of a component or data asset as data: scene files set it and copies
/// carry it. Files write its name without the leading underscore.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FieldAttribute : Attribute;
