namespace Velmora.Game.Match3.View.Effects;

/// <summary>A nut cracks, by the hit points that it has left.</summary>
public sealed class NutDestroyEffect() : VariantDestroyEffect("HazelnutDestroyEffects/hazelnut_destroy_effect_");
