/*
 * Turns the matching rules' events into sounds, and passes crystals on to whoever has set
 * `launchCrystals`; the flight of merging pieces is left to the convert handler, which works with
 * the same effects creator.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Conversion;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Lets matches be heard, and pieces fly together into the bonus that they make.</summary>
public sealed class MatchView(EffectCreationHelper effects) : IMatchView
{
    public IConvertTweenHandler convertTweenHandler { get; } = new ConvertTweenHandler(effects);

    public void onSimpleMatchDestroyed(List<Cell> cells, int matchesThreeInRow) => SoundHelper.playMachSound(matchesThreeInRow);

    public void onIngredientCollected() => SoundManager.play(SoundKeys.INGREDIENT_DESTROY);

    /// <summary>
    /// Does nothing while no launcher is set.
    /// </summary>
    public void flyCrystals(Entity bonus, int amount) => effects.launchCrystals?.Invoke(bonus, amount);
}
