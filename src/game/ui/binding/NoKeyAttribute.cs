namespace Velmora.Game.Ui.Binding;

/// <summary>
/// Marks a text of a <see cref="BindView"/> that names nothing in a context. All others do, and tools/check holds them to it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoKeyAttribute : Attribute;
