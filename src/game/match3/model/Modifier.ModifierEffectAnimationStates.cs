namespace Velmora.Game.Match3.Model;

public partial class Modifier
{
    /// <summary>The two effect states that an element shows when its piece passes a portal.</summary>
    public enum ModifierEffectAnimationStates
    {
        PORTAL_IN = 0,
        PORTAL_OUT = 1,
    }
}
