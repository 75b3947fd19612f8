namespace Velmora.Game.Core.Haptics.Device;

/// <summary>How a knock feels on iOS.</summary>
public enum ImpactFeedbackStyle { Heavy = 0, Medium = 1, Light = 2, Rigid = 3, Soft = 4 }
