using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Matching.Conversion;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Lets pictures of the matched pieces fly into their bonus, while the pieces themselves go.</summary>
public sealed class ConvertTweenHandler(EffectCreationHelper effects) : IConvertTweenHandler
{
    public void startConvertFlying(Cell cellAsTarget, List<Cell> cellsForConvertation)
    {
        SoundManager.play(SoundKeys.BONUS_CREATION);
        foreach (var cell in cellsForConvertation)
        {
            if (cell.entity is not { } entity || entity.hasAnyModifier())
                continue;
            effects.keepQuiet(entity);
            if (cell != cellAsTarget)
                effects.gather(cell, cellAsTarget);
        }
    }
}
