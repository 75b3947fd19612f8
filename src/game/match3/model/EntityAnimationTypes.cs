namespace Velmora.Game.Match3.Model;

/// <summary>The animation states that a piece's view can be switched to.</summary>
public enum EntityAnimationTypes
{
    APPEAR = 0,
    TIP = 1,
    RESET_TIP = 2,
    DESTROY = 3,
    RESET = 4,
    PORTAL_IN = 5,
    PORTAL_OUT = 6,
}
