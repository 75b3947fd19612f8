namespace Velmora.Game.Core.Haptics.Device;

/// <summary>How an outcome feels on iOS.</summary>
public enum NotificationFeedbackStyle { Error = 0, Success = 1, Warning = 2 }
