using System.Numerics;
using System.Text;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Model;

/// <summary>One place of the field, with its piece, its layered elements, its walls and its passing state.</summary>
public sealed partial class Cell
{
    /// <summary>Cells are one unit wide and high, wherever the field lies.</summary>
    public const float SIZE = 1;

    private static readonly CellModifierTypes[] _exceptedTypes = ElementTable.typesWhere(static element => !element.isStruckOnTop);

    private readonly ModifiersPool<CellModifier> _modifiersPool = new();
    private readonly CellData.CellWallsComponent _wallsComp = new();
    private readonly CellData.CellStateComponent _stateComp;
    private readonly CellData.CellDamageComponent _damageComp;
    private Entity? _entity;

    public event Action<Cell>? wallpaperWasDamaged;
    public event Action<Cell>? oilWasDamaged;
    public event Action<Cell>? bottleWasDestroyed;
    public event Action<Cell>? bottleV2WasDestroyed;

    /// <summary>Raised for every hit that may count for a goal of the level.</summary>
    public event Action<Cell, CellData.CellDamageData>? tryCollectTarget;

    public event Action<Entity>? entityWasDamaged;

    public readonly LevelModel levelModel;

    /// <summary>The blocks of the level, shared by all its cells; none on a field that only stands for itself.</summary>
    public readonly ICellBlockController? cellBlockController;

    public CellTypes type = CellTypes.EMPTY;

    /// <summary>Column and row.</summary>
    public readonly GridPosition positionInModel;

    public BottleAdditionalData? bottleAdditionalData;
    public BottleV2AdditionalData? bottleV2AdditionalData;
    public PortalAdditionalData? portalAdditionalData;

    /// <summary>For each element that spans several cells and covers this one: all cells that it covers.</summary>
    public Dictionary<CellModifierTypes, List<GridPosition>> connectedCellsCoord = [];

    /// <summary>For each element that spans several cells and covers this one: its root cell.</summary>
    public Dictionary<CellModifierTypes, GridPosition> compositeRootItemCoord = [];

    /// <summary>A mark that the fill algorithm puts on the cells it prepares.</summary>
    public bool isUseByAlgorithm;

    /// <summary>Who has blocked and freed the cell, while that is recorded.</summary>
    public string debugBlockInfo = "";

    public ICellView? view;

    public Cell(LevelModel levelModel, GridPosition positionInModel, ICellBlockController? cellBlockController)
    {
        this.levelModel = levelModel;
        this.positionInModel = positionInModel;
        this.cellBlockController = cellBlockController;
        _stateComp = new CellData.CellStateComponent(levelModel.clock);
        _damageComp = new CellData.CellDamageComponent(this);
        _wallsComp.attachOnDestroyedWall(side => view?.onWallDestroyed(side, _entity != null && !_entity.hasAnyModifier()));
    }

    /// <summary>The piece in the cell.</summary>
    public Entity? entity
    {
        get => _entity;
        set
        {
            _entity = value;
            if (value != null)
                value.cell = this;
        }
    }

    /// <summary>The middle of the cell, the field centred on the origin.</summary>
    public Vector3 position =>
        this.calculateInitialPoint(levelModel.levelSize.x, levelModel.levelSize.y)
        + new Vector3(positionInModel.x * SIZE, -positionInModel.y * SIZE, 0);

    /// <summary>Whether a shake of the field moves its piece.</summary>
    public bool affectedByShakeEffect => _entity is { isBlocked: false };

    public int wallsCount => _wallsComp.getWallsCount;

    public bool isSwitched
    {
        get => _stateComp.isSwitched;
        set => _stateComp.isSwitched = value;
    }

    public Cell? getCellByPosition(GridPosition position) => levelModel.getCell(position);

    public void setSelected(bool selected) => view?.setSelected(selected);

    public void tintView(bool tinted) => view?.tintView(tinted);

    public void setDestroyEffectGem(bool empty) => view?.setDestroyEffectGem(empty);

    /// <summary>Takes off the walls and elements, with their pictures.</summary>
    public void clearView()
    {
        view?.clearView();
        // A field can be taken down twice, while its pictures belong to the next one already.
        view = null;
        _wallsComp.removeAllWalls();
        destroyAllModifiers();
    }

    /// <summary>Drops the blocks and whatever else ties the cell to its level.</summary>
    public void clearData()
    {
        cellBlockController?.unblockCell(this);
        bottleAdditionalData = null;
        bottleV2AdditionalData = null;
        portalAdditionalData = null;
        connectedCellsCoord.Clear();
        compositeRootItemCoord.Clear();
    }

    public void destroyAllModifiers() => _modifiersPool.destroyAllModifiers();

    /// <summary>The covers of the piece themselves, not a copy.</summary>
    public List<EntityModifier> getAllEntityModifiers() => _entity?.getAllModifiers() ?? [];

    public void setAllEntityModifiers(List<EntityModifier> modifiers)
    {
        _entity!.clearModifiersPool();
        foreach (var modifier in modifiers)
            _entity.addModifier(modifier);
    }

    public CellModifier? getModifierByType(CellModifierTypes modifierType) => _modifiersPool.getModifierByType(modifierType);

    /// <summary>The element on top, those aside that lie under everything or mark the cell only.</summary>
    public CellModifier? getHigestModifier() => _modifiersPool.getHigestModifier(_exceptedTypes);

    public CellModifier? getHigestModifier(CellModifierTypes[]? exceptedTypes) => _modifiersPool.getHigestModifier(exceptedTypes);

    public ColoredWoodBoxColor getColoredWoodBoxColor(CellModifierTypes modifierType) =>
        _modifiersPool.getColoredWoodBoxColor(modifierType);

    public void addModifier(CellModifier modifier) => _modifiersPool.addModifier(modifier);

    /// <summary>One hit on an element of the cell.</summary>
    public void damageModifier(CellModifierTypes modifierType) => _modifiersPool.damageModifier(modifierType, this);

    public void removeModifier(CellModifierTypes modifierType) => _modifiersPool.removeModifier(modifierType);

    public void setModifierHp(CellModifierTypes modifierType, int hp) => _modifiersPool.setModifierHp(modifierType, hp);

    /// <summary>Forgets the elements and leaves their pictures alone.</summary>
    public void clearModifiersPool() => _modifiersPool.clear();

    public int getCountOfModifiers() => _modifiersPool.modifiersPool.Count;

    public bool hasModifier(CellModifierTypes modifierType) => _modifiersPool.isContainModifier(modifierType);

    public bool hasModifier(CellModifierTypes[] modifierTypes) => _modifiersPool.isContainModifier(modifierTypes);

    /// <summary>One bit for each kind of element in the cell.</summary>
    public ulong modifiersHash => _modifiersPool.modifiersHash;

    /// <summary>The elements themselves, not a copy.</summary>
    public List<CellModifier> getAllModifiers() => _modifiersPool.modifiersPool;

    public List<CellModifier> getAllModifiers(ModifierLayers layer) =>
        _modifiersPool.modifiersPool.FindAll(m => ModifierLayerHelper.getModifierLayer(m.cellModifierType) == layer);

    public void setAllModifiers(List<CellModifier> modifiers)
    {
        clearModifiersPool();
        foreach (var modifier in modifiers)
            addModifier(modifier);
    }

    public void updateModifierPoolAnimatorStates() => _modifiersPool.updateAllModifiersAnimatorStates();

    public void updateModifierViewState(CellModifierTypes modifierType)
    {
        if (getModifierByType(modifierType) is { } modifier)
            _modifiersPool.updateModifierViewState(modifier, this);
    }

    /// <summary>The cell in which the spanning element on top of this one begins; its picture is there.</summary>
    public Cell? getCompositeItemCell(CellModifierTypes modifierType) =>
        getHigestModifier()?.cellModifierType == modifierType && compositeRootItemCoord.TryGetValue(modifierType, out var root)
            ? getCellByPosition(root)
            : null;

    public void initCellWalls(Directions walls) => _wallsComp.initCellWalls(walls);

    public void removeCellWall(bool isLeft, bool isRight, bool isUp, bool isDown) =>
        _wallsComp.removeCellWall(isLeft, isRight, isUp, isDown);

    /// <summary>Whether there is a wall on one of the sides.</summary>
    public bool getCellWalls(Directions sides) => _wallsComp.hasWall(sides);

    /// <summary>Whether the cell has taken its hit and waits for the next turn.</summary>
    public bool isCellDamaged() => _damageComp.isDamaged;

    public void setCellDamaged() => _damageComp.setDamaged();

    public void setCellReadyForDamage()
    {
        if (!_stateComp.isIgnoreSetReadyForDamage)
            _damageComp.setCellReadyForDamage();
    }

    public bool canEntityBeDamaged() => _damageComp.canEntityBeDamaged(true);

    public bool canCellBeDamaged(bool isNeighbor, bool isSuperExplosion) =>
        _damageComp.canCellBeDamaged(isNeighbor, isSuperExplosion, true);

    public void tryToDamage(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor) =>
        _damageComp.tryToDamage(destroyColor, explType, isNeighbor);

    /// <summary>Destroys the piece whatever it still takes, and counts it for the goals.</summary>
    public void destroyEntity() => _damageComp.destroyEntity();

    public void tryToDamageByHammer(HammerDamageType damageType) => _damageComp.tryToDamageByHammer(damageType);

    public bool isIgnoreDamage() => _stateComp.isIgnoreDamage;

    public void setIgnoreDamageForAWhile(float seconds) => _stateComp.setIgnoreDamageForAWhile(seconds);

    public void setIgnoreDamageFlag(bool value) => _stateComp.isIgnoreDamage = value;

    public bool isIgnoreSetReadyDamage() => _stateComp.isIgnoreSetReadyForDamage;

    public void setIgnoreSetReadyForDamage(bool value) => _stateComp.isIgnoreSetReadyForDamage = value;

    public void setIgnoreReadyForDamageForAWhile(float seconds, Action? onComplete) =>
        _stateComp.setIgnoreReadyForDamageForAWhile(seconds, onComplete);

    public bool getIsBlockByFieldModifierFlag() => _stateComp.isBlockByFieldModifier;

    public void setIsBlockByFieldModifier(bool value) => _stateComp.isBlockByFieldModifier = value;

    public bool getIsChecksAsBlockbyFieldModifierFlag() => _stateComp.isChecksAsBlockByFieldModifier;

    public void setIsChecksAsBlockByFieldModifier(bool value) => _stateComp.isChecksAsBlockByFieldModifier = value;

    /// <summary>Writes what the cell holds to the log.</summary>
    public void logCell()
    {
        var text = new StringBuilder($"({positionInModel.x},{positionInModel.y})\n");
        if (getCountOfModifiers() > 0)
            text.Append("cell modifiers:\n");
        foreach (var modifier in getAllModifiers())
            text.Append($"type:{modifier.cellModifierType} hp:{modifier.hp}\n");
        if (_entity != null)
        {
            text.Append($"Entity type: {_entity.entityType}");
            if (_entity.hasColor())
                text.Append($" color:{_entity.gemColor}");
            if (_entity.hasHP())
                text.Append($" hp:{_entity.hp}");
            if (_entity.hasAnyModifier())
                text.Append("entity modifiers:\n");
            foreach (var modifier in _entity.getAllModifiers())
                text.Append($"type:{modifier.entityModifierType} hp:{modifier.hp}\n");
        }
        Log.info(text.Append(debugBlockInfo).ToString());
    }

    public override string ToString() => positionInModel.ToString();

    internal void raiseTryCollectTarget(CellData.CellDamageData data) => tryCollectTarget?.Invoke(this, data);

    internal void raiseWallpaperWasDamaged() => wallpaperWasDamaged?.Invoke(this);

    internal void raiseOilWasDamaged() => oilWasDamaged?.Invoke(this);

    internal void raiseEntityWasDamaged(Entity damaged) => entityWasDamaged?.Invoke(damaged);

    internal void raiseBottleWasDestroyed() => bottleWasDestroyed?.Invoke(this);

    internal void raiseBottleV2WasDestroyed() => bottleV2WasDestroyed?.Invoke(this);
}
