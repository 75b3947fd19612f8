using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>What pies and bomb pies share: they take hit after hit within one step, but the last one waits for its turn.</summary>
public abstract class BasePieDamageBehaviour(Cell cell, CellModifierTypes type, PieBombQueue queue, Action changeCellModifierHitPoints)
    : IPieDamageBehaviour
{
    public void apply(GemColors destroyColor, Action onAlive, Action onDead)
    {
        if (findPie() is not { } pie || !canReduceHp(pie, destroyColor) || queue.exist(cell))
            return;
        if (pie.hp > 1)
            hit(destroyColor, onAlive);
        else
            queue.enqueue(cell, () => hit(destroyColor, onDead));
    }

    protected virtual bool canReduceHp(CellModifier pie, GemColors color) => true;

    /// <summary>The pie is about to lose a hit point to that colour.</summary>
    protected virtual void reduceHp(CellModifier pie, GemColors color)
    {
    }

    /// <summary>Hit points come off what is on top, so a pie under something else takes nothing.</summary>
    private CellModifier? findPie() => cell.getHigestModifier() is { } top && top.cellModifierType == type ? top : null;

    private bool hit(GemColors color, Action then)
    {
        if (findPie() is not { } pie)
            return false;
        reduceHp(pie, color);
        changeCellModifierHitPoints();
        then();
        return true;
    }
}
