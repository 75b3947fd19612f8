using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>Decides what the new pieces of a fall become.</summary>
public sealed class FallDownDecisionComponent : BaseComponent
{
    /// <summary>The longest run of one colour that enters at one place.</summary>
    private const int MAX_COUNT_OF_GEMS_WITH_THE_SAME_COLOR = 5;

    /// <summary>The last colour chosen for each place of entry, and how often in a row.</summary>
    private readonly Dictionary<GridPosition, (int color, int count)> _colorCounters = [];

    private EntityCreatorAndPool _entityPool = null!;
    private ColorChooseHelper _colors = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
        _colors = new ColorChooseHelper(model);
    }

    /// <summary>Gives the new pieces of a step what has been chosen for their columns.</summary>
    public void recalculateEntitiesWithHelpOfMoveData(FallGameFieldVO vo, ILevelController controller)
    {
        var decisions = controller.howFillTheFieldDecisionMaker;
        foreach (var data in vo.entityFallPositionData.Values)
        {
            if (!data.isEntityNew || data.isEntityRecolored)
                continue;
            decisions.prepareToGetGemAtColumn(data.startFallPosition.x);
            become(data, decisions.getGemFallingAtColumn(model, data.startFallPosition));
            if (data.entity.isBonus())
                controller.elementView?.showBonusEnters(model.getCell(data.startFallPosition)!);
        }
    }

    /// <summary>Gives the plain new pieces of a plan colours that make no match where they land.</summary>
    public void recalculateEntities(FallGameFieldVO vo)
    {
        foreach (var data in vo.entityFallPositionData.Values)
        {
            if (!data.isEntityNew || data.isEntityRecolored || isDecided(data.entity))
                continue;
            _colors.excludedColors.clear();
            _entityPool.modifyEntity(data.entity, EntityTypes.GEM, (int)_colors.getPossibleColorByNoCombinationCheck(data.endFallPosition));
        }
    }

    private static bool isDecided(Entity entity) =>
        entity.isIngredient() || entity.isCookie() || entity.isNut() || entity.isAdditionalMovesBonus()
        || entity.gemColor == GemColors.MULTICOLOR || entity.isBonus() || entity.isBall() || entity.isCrystal();

    private void become(FallGameFieldVO.EntityPositionData data, GFF_NewEntityData chosen)
    {
        switch (chosen.entityType)
        {
            case EntityTypes.COOKIE or EntityTypes.NUT or EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX or EntityTypes.CRYSTAL:
                _entityPool.modifyEntityTo(data.entity, chosen.entityType, chosen.hp);
                break;
            case EntityTypes.BONUS:
                _entityPool.tryToModifyCellEntityAsBonusWithoutResetAnimation(model.getCell(data.startFallPosition), chosen.subtype);
                break;
            case EntityTypes.BALL:
                _entityPool.modifyEntityTo(data.entity, chosen.entityType, chosen.subtype, chosen.hp);
                break;
            case EntityTypes.GEM:
                _entityPool.modifyEntity(data.entity, EntityTypes.GEM, preventEndlessMatching(data.startFallPosition, chosen.subtype));
                break;
            default:
                _entityPool.modifyEntity(data.entity, chosen.entityType, chosen.subtype);
                break;
        }
        if (chosen.isIceAdding)
            _entityPool.addEntityModifierInGame(data.entity, EntityModifierTypes.ICE, chosen.iceHP);
    }

    /// <summary>The colour, or another one after too many of the same at that place.</summary>
    private int preventEndlessMatching(GridPosition startFallPosition, int color)
    {
        var last = _colorCounters.GetValueOrDefault(startFallPosition);
        var count = last.color == color ? last.count + 1 : 1;
        _colorCounters[startFallPosition] = (color, count);
        return count > MAX_COUNT_OF_GEMS_WITH_THE_SAME_COLOR ? selectOtherRandomColorExcept(color) : color;
    }

    /// <summary>Any other colour of the level but the lowest, which only stands in where there is no choice.</summary>
    private int selectOtherRandomColorExcept(int color)
    {
        var others = _colors.getAvailableColorsExcept((GemColors)color).ToList();
        return others.Count switch
        {
            0 => color,
            1 => (int)others[0],
            _ => (int)others[model.chance.range(1, others.Count)],
        };
    }
}
