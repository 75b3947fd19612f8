using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>
/// A surface of one picture that can spread during play: a new cell of it grows alone, and joins its neighbours afterwards.
/// </summary>
public abstract class ExpandableViewComponent : SurfaceView
{
    public const string APPEAR_STATE = "Appear";

    private Action? _updateCallback;
    private DelayedCall? _waiting;

    [Field] public RoundBackgroundComponent parts { get; private set; } = null!;

    /// <summary>Whether a cell that is still growing waits before it joins.</summary>
    [Field] public bool supportAppearAnimation { get; private set; } = true;

    [Field] public float animAppearUpdateTimeSeconds { get; private set; } = 0.8f;

    public override void updateView(Cell cell, LevelModel levelModel, Modifier modifier, Action? animEndedCallback)
    {
        _updateCallback = animEndedCallback ?? _updateCallback;
        if (!supportAppearAnimation || animator?.stateName() != APPEAR_STATE)
            join(cell, modifier);
        else if (_waiting is not { isPending: true })
            joinLater(cell, modifier);
    }

    /// <summary>Which neighbours carry this layer with at least that many hit points.</summary>
    protected abstract HasNeigbourData GetNeigbourData(Dictionary<NeigbourCellPosition, Cell?> neigbours, int hp);

    protected override void setUp(Modifier modifier)
    {
        base.setUp(modifier);
        if (cell is not { levelModel.isFieldCreated: true })
            return;
        parts.setupBorders(HasNeigbourData.alone);
        animator?.play(APPEAR_STATE);
    }

    protected override void comeLoose()
    {
        _waiting?.cancel();
        parts.setupBorders(HasNeigbourData.alone);
    }

    protected override void onDestroyed() => _waiting?.cancel();

    private void joinLater(Cell place, Modifier modifier) =>
        _waiting = World.current.delays.add(animAppearUpdateTimeSeconds, false, () => join(place, modifier));

    private void join(Cell place, Modifier modifier)
    {
        if (modifier.hp > 0)
            parts.setupBorders(GetNeigbourData(place.levelModel.getAllNeighbourCells(place), 1));
        var callback = _updateCallback;
        _updateCallback = null;
        callback?.Invoke();
    }
}
