namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>What the animators of moving furniture listen to.</summary>
public static class AnimatedAssetConstants
{
    public const string ENABLE_ANIMATION_TRIGGER = "animation";
}
