namespace Velmora.Game.Core.Json;

/// <summary>
/// A record that is stored for the player. Members that only a newer version of the game knows are kept with it, and are written
/// back as they were.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class KeepsUnknownAttribute : Attribute;
