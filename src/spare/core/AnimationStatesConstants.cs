using static Velmora.Game.Core.Constants.GameVisualConstants;

namespace Velmora.Spare.Core;

/// <summary>
/// Triggers, states and effects by which nothing on the field goes today: its animators and effects have names of their own.
/// A jet is the glider.
/// </summary>
public static class AnimationStatesConstants
{
    /// <summary>The kinds of pieces that have animations of their own.</summary>
    public static readonly string[] animatorControllerNames = [ORIGIN, GLIDER, ROCKET_H, ROCKET_V, BOMB, RAINBOW, COOKIE, NUT];

    /// <summary>Cuts short the animation of the last hit, so that it can begin anew.</summary>
    public const string GEM__DROP_DESTROY = "dropDestroy";

    public const string GEM__DISAPPEAR = "disAppear", GEM__STOP = "stop", GEM__HIDE = "hide";
    public const string PACKAGE__IDLE = "package_idle", PACKAGE__DESTROY = "destroy_package";
    public const string ROCKET__APPEAR = "rocket_appear", ROCKET__IDLE = "rocket_idle", ROCKET__ACTIVATION = "rocket_activation";
    public const string JET__APPEAR = "jet_appear", JET__IDLE = "jet_idle", JET__ACTIVATION = "jet_activation";
    public const string BOMB__APPEAR = "bomb_appear", BOMB__IDLE = "bomb_idle", BOMB__ACTIVATION = "bomb_activation";
    public const string RAINBOW__APPEAR = "rainbow_appear", RAINBOW__IDLE = "rainbow_idle", RAINBOW__ACTIVATION = "rainbow_activation";

    public const string EFFECTS_PATH = Game.Core.Constants.ApplicationConstants.TEMPLATE_EFFECTS_PATH;
    public const string EFFECT__EXPLOSION = EFFECTS_PATH + "ItemExpl";
    public const string EFFECT__BOMB = EFFECTS_PATH + "pref_Bomb", EFFECT__BOMB_BOMB = EFFECTS_PATH + "pref_BombBomb";
    public const string EFFECT__JET = EFFECTS_PATH + "pref_Jet", EFFECT__JET_JET = EFFECTS_PATH + "pref_JetJet",
        EFFECT__JET_TRAIL = EFFECTS_PATH + "pref_JetTrail";
    public const string EFFECT__JET_BOMB = EFFECTS_PATH + "pref_JetBomb", EFFECT__JET_ROCKET = EFFECTS_PATH + "pref_JetRocket";
    public const string EFFECT__RAINBOW = EFFECTS_PATH + "pref_Rainbow";
    public const string EFFECT__RAINBOW_BOMB = EFFECTS_PATH + "pref_RainbowBomb",
        EFFECT__RAINBOW_RAINBOW = EFFECTS_PATH + "pref_RainbowRainbow";
    public const string EFFECT__ROCKET = EFFECTS_PATH + "pref_Rocket";
    public const string EFFECT__ROCKET_BOMB = EFFECTS_PATH + "pref_RocketBomb", EFFECT__ROCKET_ROCKET = EFFECTS_PATH + "pref_RocketRocket";
}
