namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture that can have a variant that moves.</summary>
public interface IAnimatedAsset
{
    /// <summary>Sets the variant that is shown in motion, if it is one that moves and is the player's.</summary>
    void enableAnimation();
}
