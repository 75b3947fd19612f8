using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>The birth of a rainbow, in all its colours.</summary>
public sealed class RainbowAppearEffect : BonusAppearEffect
{
    protected override string bonusName => nameof(BonusTypes.RAINBOW);
}
