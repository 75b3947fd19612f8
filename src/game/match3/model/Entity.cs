using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Model;

/// <summary>One piece on the field: a gem, a bonus, or something to collect.</summary>
public sealed class Entity
{
    private const float WIN_DESTROY_TIME = GameVisualConstants.DELAY_TO_DESTROY_WINDOW_ON_WIN;

    private int _hp;
    private Cell? _cell;
    private bool _isBonusActive;
    private ModifiersPool<EntityModifier>? _modifiersPool;
    private LevelTimer? _immunityTimer;

    /// <summary>Raised when the piece is put into a cell.</summary>
    public event Action? cellChanged;

    /// <summary>An <see cref="EntityTypes"/> value.</summary>
    public int type;

    /// <summary>The colour, bonus kind or ingredient kind, by type.</summary>
    public int subtype;

    /// <summary>Field steps left until a bonus goes off.</summary>
    public int stepsToActivate;

    /// <summary>What two bonuses merged on this piece do together.</summary>
    public DoubleBonusTypes doubleBonusType;

    public readonly EntityData.EntityBehaviourComponent behaveComponent = new();

    /// <summary>What shows the piece, where there is a screen.</summary>
    public IEntityView? viewComponent;

    /// <summary>The field on which the piece is in use.</summary>
    public LevelModel? levelModel { get; private set; }

    /// <summary>Whether the piece is gone for good; a piece destroyed in play waits to be used again instead.</summary>
    public bool isDisposed { get; private set; }

    public EntityTypes entityType => (EntityTypes)type;

    public GemColors gemColor => hasColor() ? (GemColors)subtype : GemColors.NONE;

    public BonusTypes bonusType => entityType == EntityTypes.BONUS ? (BonusTypes)subtype : BonusTypes.NONE;

    public IngredientTypes ingridientType => entityType == EntityTypes.INGREDIENT ? (IngredientTypes)subtype : IngredientTypes.NONE;

    public bool cellExist => _cell != null;

    /// <summary>Held by a cover, or hidden by a coloured wall.</summary>
    public bool isBlocked => _cell != null && (this.isBlockByModifiers() || _cell.hasModifier(CellModifierTypes.COLORED_WALL));

    /// <summary>Hits that it still takes, for the kinds that count them.</summary>
    public int hp
    {
        get => _hp;
        set
        {
            viewComponent?.setHp(this, value);
            _hp = value;
        }
    }

    /// <summary>The cell that holds the piece. A piece taken off its cell goes on pointing to it.</summary>
    public Cell? cell
    {
        get => _cell;
        set
        {
            _cell = value;
            if (value == null)
                return;
            viewComponent?.onCellChanged(this);
            cellChanged?.Invoke();
        }
    }

    /// <summary>Whether the piece is a bonus that is going off.</summary>
    public bool isBonusActive
    {
        get
        {
            if (!_isBonusActive || this.isBonus())
                return _isBonusActive;
            Log.error("CANNOT BE ACTIVE SINCE NO BONUS");
            return _isBonusActive = false;
        }
        set
        {
            if (value && !this.isBonus())
            {
                Log.error("CANNOT ACTIVATE BONUS, SINCE NO BONUS INSIDE");
                value = false;
            }
            _isBonusActive = value;
        }
    }

    /// <summary>Puts the piece into use on a field, without covers.</summary>
    public void initialize(LevelModel? field, EntityTypes entityType)
    {
        type = (int)entityType;
        levelModel = field;
        if (_modifiersPool != null)
        {
            _modifiersPool.destroyAllModifiers();
            return;
        }
        _modifiersPool = new ModifiersPool<EntityModifier>();
        _modifiersPool.onDataChanged += updateView;
    }

    public void entityWillAppear() => viewComponent?.entityWillAppear(this);

    public void updateView() => viewComponent?.updateView(this);

    public void changeAnimatorState(EntityAnimationTypes state)
    {
        viewComponent?.changeAnimatorState(this, state);
        if (state is EntityAnimationTypes.PORTAL_IN or EntityAnimationTypes.PORTAL_OUT)
            _modifiersPool?.changeModifiersViewForPortal(state == EntityAnimationTypes.PORTAL_IN);
    }

    public void resetAnimatorState(EntityAnimationTypes state) => viewComponent?.resetAnimatorState(this, state);

    public void changeStateOfSwipeEffect(bool status, Directions direction) => viewComponent?.changeStateOfSwipeEffect(status, direction);

    /// <summary>The name of the animations that fit the piece.</summary>
    public string getControllerName() => entityType switch
    {
        EntityTypes.BONUS when subtype != 0 => Enum.GetName(bonusType) ?? GameVisualConstants.ORIGIN,
        EntityTypes.COOKIE => GameVisualConstants.COOKIE,
        EntityTypes.NUT => GameVisualConstants.NUT,
        _ => GameVisualConstants.ORIGIN,
    };

    public bool isTheSameColor(GemColors color) => subtype == (int)color;

    public bool hasColor() => entityType is EntityTypes.GEM or EntityTypes.BALL;

    public void setDoubleBonusType(BonusTypes bonusType1, BonusTypes bonusType2) =>
        doubleBonusType = getDoubleBonusTypeByBonusTypes(bonusType1, bonusType2);

    public static DoubleBonusTypes getDoubleBonusTypeByBonusTypes(BonusTypes bonusType1, BonusTypes bonusType2) =>
        EntityExtMethods.getDoubleBonusType(bonusType1, bonusType2);

    public void setBehaviourComponentData(EntityData.EntityBehaviourComponent other) => behaveComponent.copyFrom(other);

    /// <summary>The cover on top.</summary>
    public EntityModifier? getHigestModifier() => _modifiersPool?.getHigestModifier();

    public EntityModifier? getModifierByType(EntityModifierTypes modifierType) => _modifiersPool?.getModifierByType(modifierType);

    public void addModifier(EntityModifier modifier) => _modifiersPool?.addModifier(modifier);

    /// <summary>One hit on a cover.</summary>
    public void damageModifier(EntityModifierTypes modifierType) => _modifiersPool?.damageModifier(modifierType, _cell);

    /// <summary>Frees the piece from a cover at the end of a won level; a tulip goes with it. Answers how long that takes.</summary>
    public float setEntityModifierHpToZeroAndDestroyEntity(EntityModifierTypes modifierType)
    {
        _modifiersPool?.removeModifier(modifierType, WIN_DESTROY_TIME);
        if (this.isTulip())
            DestroyEntityAfterDelay(WIN_DESTROY_TIME);
        return WIN_DESTROY_TIME;
    }

    public void destroyAllModifiers()
    {
        _modifiersPool?.destroyAllModifiers();
        if (_modifiersPool != null)
            _modifiersPool.onDataChanged -= updateView;
        _modifiersPool = null;
    }

    /// <summary>Forgets the covers and leaves their pictures alone.</summary>
    public void clearModifiersPool() => _modifiersPool?.clear();

    public int getCountOfModifiers() => _modifiersPool?.modifiersPool.Count ?? 0;

    public bool hasModifier(EntityModifierTypes modifierType) => _modifiersPool != null && _modifiersPool.isContainModifier(modifierType);

    /// <summary>The covers themselves, not a copy.</summary>
    public List<EntityModifier> getAllModifiers() => _modifiersPool?.modifiersPool ?? [];

    public void updateModiferAnimators() => _modifiersPool?.updateAllModifiersAnimatorStates();

    /// <summary>Ends the use of a piece whose cell is cleared.</summary>
    public void clearView()
    {
        destroyAllModifiers();
        dropView();
    }

    /// <summary>Removes the piece for good, unless it was destroyed in play and will be used again.</summary>
    public void Destroy()
    {
        if (behaveComponent.isDestroyed || isDisposed)
            return;
        isDisposed = true;
        if (_cell?.entity == this)
            _cell.entity = null;
        dropView();
    }

    public void DestroyEntityAfterDelay(float delay)
    {
        if (behaveComponent.isDestroyed)
            return;
        if (levelModel == null)
            Destroy();
        else
            levelModel.clock.after(delay, Destroy);
    }

    /// <summary>Takes the piece off the field until it is used again. Nothing of this life must reach into the next.</summary>
    public void park()
    {
        _immunityTimer?.stop();
        this.dropEntityState();
        behaveComponent.dropAllToFalse();
        behaveComponent.setIsImmuneForDamageFlag(false);
        doubleBonusType = DoubleBonusTypes.NONE;
        stepsToActivate = 0;
        viewComponent?.onParked(this);
    }

    public override string ToString() => $"{entityType} {subtype}";

    internal void beImmuneForDamage(float time)
    {
        _immunityTimer?.stop();
        behaveComponent.setIsImmuneForDamageFlag(true);
        _immunityTimer = levelModel?.clock.after(time, () => behaveComponent.setIsImmuneForDamageFlag(false));
    }

    private void dropView()
    {
        var view = viewComponent;
        viewComponent = null;
        view?.onDestroyed(this);
    }
}
