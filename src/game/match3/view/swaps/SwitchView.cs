/*
 * Picks one effect for each kind of swap and starts it with the select sound; a wrong swipe stays
 * silent. The effects are made once and serve every later swap. They get no completion callback
 * from here, so nothing is reported back when a picture comes to rest.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>Shows each swap of the rules with the effect that fits, and lets it be heard.</summary>
public sealed class SwitchView(EffectCreationHelper effects) : ISwitchView
{
    private readonly ISwitchEffect _switch = new SwitchEffect();
    private readonly ISwitchEffect _switchBack = new SwitchBackEffect();
    private readonly ISwitchEffect _combine = new CombineBonusesEffect();
    private readonly IWrongSwitchEffect _wrong = new WrongSwitchEffect();

    public void showSwitch(Cell startCell, Cell destinationCell) => show(_switch, startCell, destinationCell);

    public void showCombineBonuses(Cell startCell, Cell destinationCell)
    {
        show(_combine, startCell, destinationCell);
        effects.play(EffectNames.BONUS_COMBINE_NAME, destinationCell.position);
    }

    public void showSwitchBack(Cell startCell, Cell destinationCell) => show(_switchBack, startCell, destinationCell);

    public void showGloveSwitch(Cell startCell, Cell destinationCell)
    {
        // The glove needs a piece to carry, so a swap that starts in an empty cell is shown from
        // the other end.
        var (from, to) = startCell.hasEntity() ? (startCell, destinationCell) : (destinationCell, startCell);
        // Without a glove, or if it declines, the plain swap is shown. That one plays the sound
        // itself, hence the separate call for a glove that accepts.
        if (World.current.find<Glove>(includeInactive: true)?.tryToCarry(from, to) == true)
            SoundManager.play(UISoundKeys.SELECT);
        else
            showSwitch(from, to);
    }

    public void showWrongSwitch(Cell cell, GridPosition direction) => _wrong.show(cell, direction);

    /// <summary>
    /// Null for an empty cell or a view of another kind; the effects take that as no piece to move.
    /// </summary>
    internal static EntityView? viewOf(Cell cell) => cell.entity?.viewComponent as EntityView;

    private static void show(ISwitchEffect effect, Cell startCell, Cell destinationCell)
    {
        SoundManager.play(UISoundKeys.SELECT);
        effect.show(startCell, destinationCell, null);
    }
}
