using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Model;

/// <summary>
/// Makes the pieces of the levels, keeps those that left the field for another use, and turns a piece on the field into
/// something else.
/// </summary>
public sealed class EntityCreatorAndPool(Func<LevelModel> getLevelModel, float bonusModifyTime)
{
    private readonly Stack<Entity> _freeEntitiesPool = new();
    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Convertation);

    /// <summary>Makes the pictures, where there is a screen.</summary>
    public IFieldViews? views;

    /// <summary>A new piece of a level description. A bonus of an unknown kind becomes a red gem, in the description too.</summary>
    public Entity createEntityOnStartByLevelData(Cell parentCell, LevelEntity levelEntity)
    {
        if (levelEntity.entityType == EntityTypes.BONUS && levelEntity.bonusType is <= BonusTypes.NONE or >= BonusTypes.MAX)
        {
            levelEntity.type = (int)EntityTypes.GEM;
            levelEntity.subtype = (int)GemColors.RED;
        }
        EntityModifiersVO? covers = null;
        if (levelEntity.modifiers is { Length: > 0 })
        {
            covers = new EntityModifiersVO();
            foreach (var modifier in levelEntity.modifiers)
                covers.addModifierInPool(ModifierExtMethods.copyAsEntityModifier(modifier));
        }
        var entity = createNew(levelEntity.entityType, levelEntity.subtype, levelEntity.hp, covers);
        entity.setEntityParentAndStartPosition(parentCell);
        return entity;
    }

    /// <summary>
    /// A piece for play, a used one where there is any. It shows in the parent cell, if one is given; whoever asks for it
    /// also puts it into its cell.
    /// </summary>
    public Entity createEntity(Cell? parentCell, EntityTypes type, int subtype, int HP = 0, EntityModifiersVO? modVO = null)
    {
        if (_freeEntitiesPool.TryPop(out var entity))
        {
            entity.initialize(getLevelModel(), type);
            modifyEntity(entity, type, subtype, EntityCreator.getHP(type, subtype, HP));
            addCovers(entity, modVO);
            entity.changeAnimatorState(EntityAnimationTypes.APPEAR);
        }
        else
        {
            entity = createNew(type, subtype, HP, modVO);
        }
        entity.setEntityParentAndStartPosition(parentCell);
        return entity;
    }

    /// <summary>A piece that has no life before or after this one, such as one that flies over the field.</summary>
    public Entity createEntityWithoutPool(Cell? parentCell, EntityTypes type, int subtype, EntityModifiersVO? modVO = null)
    {
        var entity = createNew(type, subtype, 0, modVO);
        entity.setEntityParentAndStartPosition(parentCell);
        return entity;
    }

    /// <summary>Keeps a piece that has left the field.</summary>
    public void addToPool(Entity entity)
    {
        entity.park();
        _freeEntitiesPool.Push(entity);
    }

    /// <summary>Turns the piece into another; the subtype gives the hit points of the kinds that count hits.</summary>
    public void modifyEntity(Entity entity, EntityTypes type, int subtype) =>
        modifyEntity(entity, type, subtype, EntityExtMethods.hasHP(type) ? subtype : 0);

    public void modifyEntity(Entity entity, EntityTypes type, int subtype, int HP)
    {
        entity.type = (int)type;
        entity.subtype = subtype;
        entity.hp = HP;
        entity.dropEntityState();
        entity.updateView();
    }

    /// <summary>Turns the piece, and the pair of bonuses that it may stand for, into a plain one with hit points.</summary>
    public void modifyEntityTo(Entity entity, EntityTypes type, int spawnHP) => modifyEntityTo(entity, type, 0, Math.Max(1, spawnHP));

    public void modifyEntityTo(Entity entity, EntityTypes type, int subtype, int HP)
    {
        entity.doubleBonusType = DoubleBonusTypes.NONE;
        modifyEntity(entity, type, subtype, HP);
    }

    /// <summary>Turns the piece of a cell into a gem of that colour.</summary>
    public void tryToModifyCellEntity(Cell? cell, int subtype)
    {
        if (cell?.entity is not { } entity)
            return;
        block(cell);
        modifyEntity(entity, EntityTypes.GEM, subtype);
        entity.changeAnimatorState(EntityAnimationTypes.APPEAR);
    }

    /// <summary>Turns the piece of a cell into another kind and returns it.</summary>
    public Entity? tryToModifyCellEntity(Cell? cell, EntityTypes entityType, int hp)
    {
        if (cell?.entity is not { } entity)
            return null;
        entity.changeAnimatorState(EntityAnimationTypes.RESET);
        block(cell);
        modifyEntity(entity, entityType, hp);
        entity.entityWillAppear();
        return entity;
    }

    /// <summary>Turns the piece of a cell into a bonus that appears anew.</summary>
    public void tryToModifyCellEntityAsBonus(Cell? cellForBonus, int subtype)
    {
        if (cellForBonus?.entity is not { } entity)
            return;
        tryToModifyCellEntityAsBonusWithoutResetAnimation(cellForBonus, subtype);
        entity.entityWillAppear();
    }

    /// <summary>Turns the piece of a cell into a bonus whose look goes over into it.</summary>
    public void tryToModifyCellEntityAsBonusWithoutResetAnimation(Cell? cellForBonus, int subtype)
    {
        if (cellForBonus?.entity is not { } entity)
            return;
        block(cellForBonus);
        cellForBonus.view?.showBonusAppear((BonusTypes)subtype);
        modifyEntity(entity, EntityTypes.BONUS, subtype);
    }

    public Entity addIceToEntity(Entity entity, int iceHP) => addEntityModifierInGame(entity, EntityModifierTypes.ICE, iceHP);

    /// <summary>Freezes a piece of a trial fall, which is never seen, unless it is frozen already.</summary>
    public void addPlannedIce(Entity entity, int iceHP)
    {
        if (!entity.hasModifier(EntityModifierTypes.ICE))
            entity.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = iceHP });
    }

    /// <summary>Covers a piece during play.</summary>
    public Entity addEntityModifierInGame(Entity entityForSetup, EntityModifierTypes modifType, int modifierHP)
    {
        entityForSetup.addModifier(createModifier(entityForSetup, modifType, modifierHP));
        return entityForSetup;
    }

    public EntityModifier createModifier(Entity entityForSetup, EntityModifierTypes modifType, int modifierHP)
    {
        var modifier = new EntityModifier { type = (int)modifType, hp = modifierHP };
        modifier.modifierView = views?.createCoverView(entityForSetup, modifier);
        return modifier;
    }

    private Entity createNew(EntityTypes type, int subtype, int hp, EntityModifiersVO? covers)
    {
        var entity = EntityCreator.createEntity(type, subtype, hp, getLevelModel(), views);
        entity.entityWillAppear();
        addCovers(entity, covers);
        return entity;
    }

    private void addCovers(Entity entity, EntityModifiersVO? covers)
    {
        if (covers == null)
            return;
        foreach (var modifier in covers.modifiers)
            modifier.modifierView ??= views?.createCoverView(entity, modifier);
        entity.setEntityModifiers(covers);
    }

    private void block(Cell cell) => cell.blockCellForAWhile(_blockInitiator, BlockPurpose.ALL, bonusModifyTime);
}
