namespace Velmora.Game.Core.Registry;

/// <summary>Marks a field that is filled with the service registered under the field's type.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectFromServiceLocatorAttribute : Attribute;
