namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>The pulse with which a rainbow chooses its targets, the same however many they are.</summary>
public sealed class RainbowTargetedEntitiesHapticEffect : SingleShotHapticEffect;
