namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Whether an event's icon flies to the middle of the screen, and whose.</summary>
public readonly record struct EventProgressFlyItemData(bool isActive, GameEventType type);
