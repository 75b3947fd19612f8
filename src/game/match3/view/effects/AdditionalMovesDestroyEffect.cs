using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A piece that gives moves bursts, by their number.</summary>
public sealed class AdditionalMovesDestroyEffect() : VariantDestroyEffect("Add Moves Effects/addmoves_destroy_effect_")
{
    protected override int variantOf(Entity entity) => entity.subtype;
}
