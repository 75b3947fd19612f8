namespace Velmora.Game.Core.Constants;

/// <summary>Triggers of what is animated on the field.</summary>
public static class AnimationStatesConstants
{
    /// <summary>Also the trigger of an element that is hit.</summary>
    public const string GEM__DESTROY = "destroy";

    public const string GEM__APPEAR = "appear";
}
