namespace Velmora.Game.Match3.View.Effects;

/// <summary>A cookie crumbles, by the hit points that it has left.</summary>
public sealed class CookieDestroyEffect() : VariantDestroyEffect("CookieDestroyEffects/cookie_destroy_effect_");
