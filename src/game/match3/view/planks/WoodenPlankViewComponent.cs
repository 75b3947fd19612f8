using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Planks;

/// <summary>One cell of a plank. The cells of a group look like one piece of wood, each with its own cracks.</summary>
public sealed class WoodenPlankViewComponent : SurfaceView
{
    private const float WOOD_DESTROY_EFFECT_LENGTH = 1.2f;
    private const int MAX_WOODEN_PLANK_HP = 5;

    [Field] private RoundBackgroundComponent _roundBackgroundComponent = null!;

    /// <summary>The cracks for each number of hit points, from 0.</summary>
    [Field] private List<SceneObject> _hpStates = [];

    [Field] private SceneObject _woodDestroyEffect = null!;

    private int _group;
    private int _hp;
    private DelayedCall? _splinters;

    public override void updateView(Cell cell, LevelModel levelModel, Modifier modifier, Action? animEndedCallback)
    {
        _group = modifier.group ?? 0;
        _roundBackgroundComponent.setupBorders(
            HasNeigbourData.find((neighbours: levelModel.getAllNeighbourCells(cell), comparer: (Func<Cell, bool>)compareGroup),
                static (position, asked) => ModifierViewUtils.hasNeighbour(position, asked.neighbours, asked.comparer)));
        setHP(modifier.hp);
        animEndedCallback?.Invoke();
    }

    public override void onHit(Modifier modifier, Cell? hitCell, bool isNeedShowDestroyState)
    {
        // One that follows a broken plank of its group is struck in no cell.
        if (isNeedShowDestroyState && modifier.hp < _hp)
            SoundManager.play(hitCell != null ? SoundKeys.WOODEN_PLANK_DESTROY : SoundKeys.BOMB_ACTION);
        base.onHit(modifier, hitCell, isNeedShowDestroyState);
    }

    protected override void comeLoose() => _roundBackgroundComponent.setupBorders(HasNeigbourData.alone);

    protected override void onDestroyed() => _splinters?.cancel();

    private bool compareGroup(Cell neighbour) => neighbour.getModifierByType(CellModifierTypes.WOODEN_PLANK)?.group == _group;

    private void setHP(int hp)
    {
        for (var i = 0; i < _hpStates.Count; i++)
            _hpStates[i].setActive(i == Math.Clamp(hp, 0, MAX_WOODEN_PLANK_HP));
        // A plank that begins with cracks was not hit.
        if (hp < _hp && hp > 0)
            splinter();
        _hp = hp;
    }

    private void splinter()
    {
        _splinters?.cancel();
        _woodDestroyEffect.setActive(false);
        _woodDestroyEffect.setActive(true);
        _splinters = World.current.delays.add(WOOD_DESTROY_EFFECT_LENGTH, false, () => _woodDestroyEffect.setActive(false));
    }
}
