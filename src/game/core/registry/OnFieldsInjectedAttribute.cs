namespace Velmora.Game.Core.Registry;

/// <summary>Marks the one method that runs after an object's fields have been filled from the registry.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnFieldsInjectedAttribute : Attribute;
