using Velmora.Game.Rooms.Scene.Cameras;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>How the fairy dust flies, and the camera after it.</summary>
public sealed class FairyDustScriptableSettings : CameraActionScriptableSettings;
