using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Shows what the elements of the field set off, in step with the rules.</summary>
public sealed class ElementView(EffectCreationHelper effects) : IElementView
{
    public void showItemUncovered(Cell origin, GridPosition size)
    {
        SoundManager.play(SoundKeys.HIDDEN_STATUE_DESTROY);
        effects.play(EffectNames.COLLECT_NAME, origin.position + new Vector3(size.x - 1, 1 - size.y, 0) * Cell.SIZE / 2);
    }
}
