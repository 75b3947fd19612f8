using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Lets matches be heard, and pieces fly together into the bonus that they make.</summary>
public sealed class MatchView(EffectCreationHelper effects) : IMatchView
{
    public void onSimpleMatchDestroyed(List<Cell> cells, int matchesThreeInRow) => SoundHelper.playMachSound(matchesThreeInRow);

    public void flyToBonus(Combination combination, Cell target)
    {
        SoundManager.play(SoundKeys.BONUS_CREATION);
        foreach (var cell in combination.cells)
        {
            if (cell.entity is not { } entity || entity.hasAnyModifier())
                continue;
            effects.keepQuiet(entity);
            if (cell != target)
                effects.gather(cell, target);
        }
    }

    public void onIngredientCollected() => SoundManager.play(SoundKeys.INGREDIENT_DESTROY);

    public void flyCrystals(Entity bonus, int amount) => effects.launchCrystals?.Invoke(bonus, amount);
}
