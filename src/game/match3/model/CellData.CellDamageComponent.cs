using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>
    /// Where every hit enters a cell. It decides what the hit reaches: a pie, then the piece with its covers, then the
    /// element on top; and sees to it that the cell takes one hit until the next turn.
    /// </summary>
    public sealed class CellDamageComponent(Cell cell)
    {
        /// <summary>From bottom to top.</summary>
        private static readonly CellModifierTypes[] _floors =
            [.. ElementTable.typesWhere(static element => element.isFloor).OrderBy(static type => ElementTable.of(type).order)];

        private readonly Dictionary<CellModifierTypes, ISpecialDamageBehaviour?> _specialDamageBehaviours = [];
        private readonly Dictionary<CellModifierTypes, IPieDamageBehaviour> _pieDamageBehaviours = [];

        /// <summary>Whether the cell has taken its hit.</summary>
        public bool isDamaged { get; set; }

        /// <summary>What the present hit has reached.</summary>
        public CellDamageData damageData { get; } = new();

        /// <summary>Hits the cell, or its surroundings when the blast was in a neighbour.</summary>
        public void tryToDamage(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
        {
            if (!cell.isHidden())
            {
                if (explType is EntityExplosionTypes.RAINBOW_GEM or EntityExplosionTypes.COMBINATION && isNeighbor && cell.hasModifier(PIE))
                    eatPie(PIE, destroyColor);
                if (cell.hasModifier(BOMB_PIE) && canCellBeDamaged(isNeighbor, explType.isSuperExplosion(), false))
                    eatPie(BOMB_PIE, destroyColor);
            }
            if (isDamaged)
                return;
            damageData.clear();
            tryToDamageEntity(explType, isNeighbor);
            damageData.clear();
            tryToDamageCell(destroyColor, explType, isNeighbor);
            if (isDamaged)
                collect();
        }

        /// <summary>
        /// A blow of the hammer. It lands on a damaged cell too, and goes through to the floor where nothing is left above.
        /// </summary>
        public void tryToDamageByHammer(HammerDamageType damageType)
        {
            // A blow that leaves no record would report the last hit once more.
            damageData.clear();
            switch (damageType)
            {
                case HammerDamageType.COOKIE or HammerDamageType.GEM
                    or HammerDamageType.BALL or HammerDamageType.NUT or HammerDamageType.RING_BOX:
                    changeEntityHitPoints();
                    break;
                case HammerDamageType.MIDDLE_LAYER_MODIFIER:
                    changeCellModifierHitPoints();
                    if (damageData.type != DamageType.CANDLE)
                        collect();
                    break;
                case HammerDamageType.ENTITY_MODIFIER:
                    var destroyed = changeEntityModifierHitPoints();
                    collect();
                    damageData.entityModifier = EntityModifierTypes.NONE;
                    if (destroyed && cell.entity is { } uncovered && !uncovered.hasAnyModifier() && uncovered.isTulip())
                        setEntityAsDestroyed();
                    break;
                case HammerDamageType.ADDITIONAL_MOVES:
                    tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
                    // The hit itself takes a resting piece; only one that it could not reach is still to be taken.
                    if (!cell.entity.isDestroyed())
                        changeEntityHitPoints();
                    break;
                case HammerDamageType.PENCIL:
                    applySpecialBehaviour(PENCIL, GemColors.NONE, EntityExplosionTypes.GEM, false);
                    break;
                // Whoever swings the hammer sets the bonus off, and the floor is struck below.
                case HammerDamageType.BONUS or HammerDamageType.LOWER_LAYER_MODIFIER:
                    break;
                default:
                    strikeElement(damageType);
                    break;
            }
            if (reachesFloor(damageType))
                damageFloorByHammer();
        }

        /// <summary>Destroys the piece whatever it still takes, and counts it for the goals.</summary>
        public void destroyEntity()
        {
            damageData.clear();
            setEntityAsDestroyed();
        }

        public bool canEntityBeDamaged(bool needCheckDamagedEntity) =>
            !cell.isHidden() && !(needCheckDamagedEntity && isDamaged) && !cell.entity.isBlockedForAction();

        /// <summary>Whether the elements of the cell take such a hit. A piece at rest shields them.</summary>
        public bool canCellBeDamaged(bool isNeighbor, bool isSuperExplosion, bool needCheckDamagedCell)
        {
            if (needCheckDamagedCell && isDamaged || !cell.canTakeDamage(isNeighbor, isSuperExplosion))
                return false;
            if (cell.entity is { } entity && !canBallDamageCell() && !entity.isBlockedForActionWithoutNullCheck())
                return false;
            return !cell.isHidden();
        }

        /// <summary>A ball that has just been hit lets the hit through to its floor.</summary>
        public bool canBallDamageCell() => cell.entity is { } entity && entity.isBall() && entity.behaveComponent.isBallDamaged;

        public void setDamaged() => isDamaged = true;

        /// <summary>A ball that was hit shields its floor again.</summary>
        public void setCellReadyForDamage()
        {
            isDamaged = false;
            cell.entity?.behaveComponent.setIsBallDamagedFlag(false);
        }

        public void setDamageData(DamageType damageType, CellModifierTypes cellModifierType)
        {
            damageData.type = damageType;
            damageData.cellModifier = cellModifierType;
        }

        /// <summary>Reports the record of the present hit to the goals of the level.</summary>
        public void collect() => cell.raiseTryCollectTarget(damageData);

        /// <summary>The common hit: one hit point off the element on top.</summary>
        public void changeCellModifierHitPoints()
        {
            if (cell.getHigestModifier() is not { } modifier)
                return;
            cell.damageModifier(modifier.cellModifierType);
            spreadHitPoints(modifier);
            if (modifier.cellModifierType != BASKET)
                setModifierAsDamaged(modifier);
        }

        /// <summary>Tells what a hit did to an element, and counts the cell as hit.</summary>
        public void setModifierAsDamaged(Modifier modif)
        {
            if (modif.hp == 0)
                ElementTable.of(modif.cellModifierType).lastHit?.Invoke(cell, modif);
            setDestroyDataAsCellModifier(modif.cellModifierType, modif.hp);
            isDamaged = true;
        }

        private void eatPie(CellModifierTypes type, GemColors destroyColor)
        {
            if (!_pieDamageBehaviours.TryGetValue(type, out var behaviour))
                _pieDamageBehaviours[type] = behaviour = SpecialDamageBehaviours.createPie(type, this, cell);
            behaviour.apply(destroyColor, () => isDamaged = false, () =>
            {
                damageData.clear();
                setDamageData(DamageType.CELL_MODIFIER, type);
                collect();
            });
        }

        private void tryToDamageEntity(EntityExplosionTypes explType, bool isNeighbor)
        {
            if (!canEntityBeDamaged(false))
            {
                // A match can set a piece falling before its neighbours are hit; it still takes the hit that it stood for.
                if (isNeighbor
                    && cell.entity is { behaveComponent: { isLogicFalling: true, isTweenFalling: false, isDestroyed: false } } entity
                    && !entity.hasAnyModifier()
                    && (entity.isAdditionalMovesBonus() || entity.isCookie() || entity.isRingBox()))
                    tryToDamageEntityWithoutModifiers(entity, explType, true);
                return;
            }
            var target = cell.entity!;
            if (target.hasAnyModifier())
                tryToDamageEntityWithModifiers(target, isNeighbor);
            else
                tryToDamageEntityWithoutModifiers(target, explType, isNeighbor);
        }

        private void tryToDamageEntityWithModifiers(Entity entity, bool isNeighbor)
        {
            if (!entity.isModifiersCanTakeDamage(isNeighbor))
                return;
            var destroyed = changeEntityModifierHitPoints();
            collect();
            damageData.entityModifier = EntityModifierTypes.NONE;
            if (destroyed && !entity.hasAnyModifier() && (entity.isTulip() || entity.entityType == EntityTypes.NONE))
                setEntityAsDestroyed();
            isDamaged = true;
        }

        private void tryToDamageEntityWithoutModifiers(Entity entity, EntityExplosionTypes explType, bool isNeighbor)
        {
            if (entity.isCookie() || entity.isCrystal() || entity.isAdditionalMovesBonus() || entity.isRingBox())
            {
                if (isNeighbor ? !explType.isMatch() : !explType.isBonusExplosionType() && explType != EntityExplosionTypes.PIE)
                    return;
                hitEntity(entity);
            }
            else if (entity.isKey() && explType == EntityExplosionTypes.KEY_CHEST)
            {
                hitEntity(entity);
            }
            else if (!isNeighbor && !entity.isImmuneToDamage())
            {
                hitEntity(entity);
                // A ball takes its last hits in one pass.
                if (entity.isBall() && entity.hp == 1)
                    isDamaged = false;
            }
        }

        private void hitEntity(Entity entity)
        {
            changeEntityHitPoints();
            isDamaged = true;
            cell.raiseEntityWasDamaged(entity);
        }

        /// <summary>Takes a hit point off the cover on top and answers whether it broke.</summary>
        private bool changeEntityModifierHitPoints()
        {
            if (cell.entity is not { } entity || entity.getHigestModifier() is not { } modifier)
                return false;
            entity.damageModifier(modifier.entityModifierType);
            if (modifier.entityModifierType == EntityModifierTypes.WINDOW || modifier.hp == 0)
            {
                damageData.type = DamageType.ENTITY_MODIFIER;
                damageData.entityModifier = modifier.entityModifierType;
            }
            return modifier.hp < 1;
        }

        private void changeEntityHitPoints()
        {
            if (cell.entity is not { } entity)
                return;
            if (entity.hasHP() || entity.isBall())
            {
                entity.hp--;
                if (entity.isBall() && entity.hp > 0)
                    entity.subtype = (int)BallColors.chooseNewBallColor(cell);
                cell.view?.changeCellsEntityHP();
                if (entity.isBall())
                    entity.behaveComponent.setIsBallDamagedFlag(true);
                if (entity.hp > 0)
                    return;
            }
            setEntityAsDestroyed();
        }

        /// <summary>Counts the piece as destroyed. It stays in the cell until the field is cleared of such pieces.</summary>
        private void setEntityAsDestroyed()
        {
            if (cell.entity is not { isDisposed: false } entity)
                return;
            setDestroyDataAsEntity(entity);
            collect();
            cell.view?.showDamageEntityEffect();
            entity.behaveComponent.setIsDestroyedFlag(true);
        }

        private void setDestroyDataAsEntity(Entity entity)
        {
            switch (entity.entityType)
            {
                case EntityTypes.GEM:
                    damageData.type = DamageType.GEM;
                    damageData.gemColor = entity.gemColor;
                    break;
                case EntityTypes.BALL:
                    damageData.type = DamageType.BALL;
                    damageData.gemColor = entity.gemColor;
                    break;
                case EntityTypes.BONUS:
                    damageData.type = DamageType.BONUS;
                    damageData.bonusType = entity.bonusType;
                    break;
                case EntityTypes.INGREDIENT:
                    damageData.type = DamageType.INGREDIENT;
                    damageData.ingredient = entity.ingridientType;
                    break;
                case EntityTypes.COOKIE:
                    damageData.type = DamageType.COOKIE;
                    break;
                case EntityTypes.TULIP:
                    damageData.type = DamageType.TULIP;
                    break;
                case EntityTypes.ADDITIONAL_MOVES:
                    damageData.type = DamageType.ADDITIONAL_MOVES;
                    break;
                case EntityTypes.NUT:
                    damageData.type = DamageType.NUT;
                    break;
                case EntityTypes.RING_BOX:
                    damageData.type = DamageType.RING_BOX;
                    break;
                case EntityTypes.CRYSTAL:
                    damageData.type = DamageType.CRYSTAL;
                    break;
                default:
                    setDamageData(DamageType.NONE, NONE);
                    break;
            }
        }

        private void tryToDamageCell(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
        {
            if (!canCellBeDamaged(isNeighbor, explType.isSuperExplosion(), false))
                return;
            var top = cell.getHigestModifier();
            if (cell.isContainModifierWithSpecialBehaviour())
            {
                if (top != null)
                    applySpecialBehaviour(top.cellModifierType, destroyColor, explType, isNeighbor);
                return;
            }
            if (top != null && ElementTable.of(top.cellModifierType).isFloor && cell.hasIngredient())
                return;
            changeCellModifierHitPoints();
        }

        /// <summary>A blow that one kind of element has for itself.</summary>
        private void strikeElement(HammerDamageType damageType)
        {
            foreach (var type in ElementTable.typesWhere(element => element.hammer == damageType))
                applySpecialBehaviour(type, GemColors.NONE, EntityExplosionTypes.GEM, false);
            if (damageData.type != DamageType.NONE)
                collect();
        }

        private void applySpecialBehaviour(CellModifierTypes type, GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
        {
            if (!_specialDamageBehaviours.TryGetValue(type, out var behaviour))
                _specialDamageBehaviours[type] = behaviour = SpecialDamageBehaviours.create(type, this, cell);
            behaviour?.apply(destroyColor, explType, isNeighbor);
        }

        /// <summary>Gives all cells of a spanning element the hit points that the hit one has now.</summary>
        private void spreadHitPoints(CellModifier modifier)
        {
            if (!cell.connectedCellsCoord.TryGetValue(modifier.cellModifierType, out var positions))
                return;
            foreach (var position in positions)
            {
                var covered = cell.getCellByPosition(position);
                covered?.setModifierHp(modifier.cellModifierType, modifier.hp);
                // The pause between two hits is the element's: pieces that take its place must not be spared by it.
                if (modifier.hp < 1)
                    covered?.setIgnoreSetReadyForDamage(false);
            }
            if (modifier.cellModifierType != BASKET)
                return;
            damageData.type = DamageType.CANDLE;
            collect();
        }

        private void setDestroyDataAsCellModifier(CellModifierTypes type, int hpLeft)
        {
            var element = ElementTable.of(type);
            if (element.counted switch
            {
                CountedHits.Each => true,
                CountedHits.Last => hpLeft == 0,
                CountedHits.LastButOne => hpLeft <= 1,
                _ => false,
            })
                setDamageData(DamageType.CELL_MODIFIER, type);
            element.eachHit?.Invoke(cell);
        }

        private bool reachesFloor(HammerDamageType damageType) => damageType switch
        {
            HammerDamageType.GEM or HammerDamageType.LOWER_LAYER_MODIFIER => true,
            HammerDamageType.COOKIE => cell.entity.isDestroyed(),
            HammerDamageType.BALL => cell.entity is { hp: <= 0 },
            HammerDamageType.BONUS => cell.hasBonusOfType(BonusTypes.RAINBOW),
            _ => false,
        };

        /// <summary>Parquet, and the first floor that lies on it.</summary>
        private void damageFloorByHammer()
        {
            foreach (var floor in _floors)
            {
                if (!cell.hasModifier(floor))
                    continue;
                damageFloor(floor);
                if (floor != PARQUET)
                    return;
            }
        }

        private void damageFloor(CellModifierTypes type)
        {
            var modifier = cell.getModifierByType(type)!;
            cell.damageModifier(type);
            setModifierAsDamaged(modifier);
            collect();
        }
    }
}
