using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets;

/// <summary>The goals of the running level, and what counts for them.</summary>
/// <param name="model">The field on which they are pursued; null where only a description is read.</param>
public sealed partial class LevelTargets(LevelModel? model = null)
{
    /// <summary>The panel has room for so many.</summary>
    public const int MOST_TARGETS = 3;

    /// <summary>By index, in the order of the level description.</summary>
    public readonly Dictionary<int, Target> levelTargets = [];

    public void initialize(LevelVO levelVO)
    {
        levelTargets.Clear();
        var described = levelVO.LT ?? [];
        if (model != null && described.Length > MOST_TARGETS)
        {
            Log.error($"The level has {described.Length} goals, of which only the first {MOST_TARGETS} count.");
            described = described[..MOST_TARGETS];
        }
        foreach (var raw in described)
        {
            var index = createTargetByType((Target.Types)raw.type, raw.subtype);
            setTargetDataByType(index, raw.limit, raw.posibleLevelCount, levelVO.colorLimit);
        }
    }

    /// <summary>Adds a goal and returns its index.</summary>
    public int createTargetByType(Target.Types type, int subtype)
    {
        var target = new Target { type = type };
        if (type == Target.Types.COLLECT)
            target.collectGoal = (Target.CollectTypes)subtype;
        else
            target.removeGoal = (Target.RemoveTypes)subtype;
        levelTargets.Add(levelTargets.Count, target);
        return levelTargets.Count - 1;
    }

    public void setTargetDataByType(int targetIndex, int limitCount, int possibleLevelCount, int colorLimit)
    {
        var target = levelTargets[targetIndex];
        target.limitCount = limitCount;
        target.countOnStart = limitCount;
        target.possibleLevelCount = possibleLevelCount;
        target.colorLimit = colorLimit;
        target.getPercentage = getPercentage;
    }

    /// <summary>A level without goals is complete.</summary>
    public bool areAllTargetsCompleted()
    {
        foreach (var target in levelTargets.Values)
            if (!target.isCompleted)
                return false;
        return true;
    }

    /// <summary>Whether an open goal collects that very piece: no new pinwheels come, and new balls in few levels.</summary>
    public bool needs(Entity piece)
    {
        if (piece.isDestroyed() || !piece.isBall() && !piece.isCurrentColor(GemColors.MULTICOLOR))
            return false;
        foreach (var target in levelTargets.Values)
            if (!target.isCompleted && (piece.isBall() ? target.isBall() : target.getGemColor() == GemColors.MULTICOLOR))
                return true;
        return false;
    }

    public bool hasTarget(Target.CollectTypes goal) =>
        levelTargets.Values.Any(target => target.isCollectable() && target.collectGoal == goal);

    public bool hasTarget(Target.RemoveTypes goal) => levelTargets.Values.Any(target => target.isRemovable() && target.removeGoal == goal);

    public List<Target> getTargetsByTypes(Target.Types type) => [.. levelTargets.Values.Where(target => target.type == type)];

    public List<int> getTargetsIndexByTypes(Target.CollectTypes[] goals) => indexesOf(target => goals.Contains(target.collectGoal));

    public List<int> getTargetsIndexByTypes(Target.RemoveTypes[] goals) => indexesOf(target => goals.Contains(target.removeGoal));

    /// <summary>The index of the first goal for that element, -1 without one.</summary>
    public int getTargetIndexByType(CellModifierTypes type)
    {
        foreach (var (index, target) in levelTargets)
            if (target.getCellModifierType() == type)
                return index;
        return -1;
    }

    public Target? getTargetByType(CellModifierTypes type) => levelTargets.GetValueOrDefault(getTargetIndexByType(type));

    /// <summary>The colours that are collected, each once.</summary>
    public List<GemColors> getColorTargetsIndexes() =>
        [.. levelTargets.Values.Select(target => target.getGemColor())
            .Where(color => color is > GemColors.NONE and < GemColors.MULTICOLOR).Distinct()];

    /// <summary>The <see cref="Target.percentage"/> of the goal with that index.</summary>
    public float getTargetPercentage(int targetIndex)
    {
        if (levelTargets.TryGetValue(targetIndex, out var target))
            return target.percentage;
        Log.error("Can't find target with index : " + targetIndex);
        return 0;
    }

    /// <summary>What has been done so far, whatever its name says.</summary>
    public int getCountOfTargetsLeft() => levelTargets.Values.Sum(target => target.currentCount);

    /// <summary>The work that is left over all goals. For ingredients that is the way they still have to fall.</summary>
    public int countTargets() => levelTargets.Values.Sum(countToAccomplishTarget);

    /// <summary>Counts a hit for every open goal that asks for it, once for each.</summary>
    public List<TargetCompletionData> tryCollectTarget(CellData.CellDamageData damageData)
    {
        List<TargetCompletionData>? counted = null;
        foreach (var (index, target) in levelTargets)
            if (!target.isCompleted && counts(target, damageData))
                increaseTargetValue(index, target, counted ??= []);
        return counted ?? [];
    }

    /// <summary>Counts the ingredient that stands in the cell, as it leaves the field.</summary>
    public List<TargetCompletionData> collectIngredient(Cell cellToCheck)
    {
        var counted = new List<TargetCompletionData>();
        foreach (var (index, target) in levelTargets)
            if (!target.isCompleted && target.isIngredient() && cellToCheck.entity?.ingridientType == target.getIngredientType())
                increaseTargetValue(index, target, counted);
        return counted;
    }

    /// <summary>Adds to, or takes from, what is done for an element, beyond its limit too.</summary>
    public void increaseTargetByType(CellModifierTypes type, int count) => change(type, target => target.currentCount += count);

    /// <summary>Raises the goal for an element that has spread.</summary>
    public void increaseTargetLimitCountByType(CellModifierTypes type, int count) => change(type, target => target.limitCount += count);

    private int countToAccomplishTarget(Target target) => model != null && target.isIngredient()
        ? IngredientHelper.calculateDistanceToIngredientCatchers(model, target)
        : target.getTargetCount();

    private static bool counts(Target target, CellData.CellDamageData hit)
    {
        if (target.isGemCollect() && hit.type == CellData.DamageType.GEM)
            return hit.gemColor == target.getGemColor();
        if (target.isBonusCollect() && hit.type == CellData.DamageType.BONUS)
            return target.collectGoal == Target.CollectTypes.BONUS || hit.bonusType == target.getBonusType()
                || target.isRocketCollect() && hit.bonusType == BonusTypes.ROCKET_H;
        if (countsAsItself(target, hit.type))
            return true;
        if (target.isEntityModifier() && target.getEntityModifierType() == hit.entityModifier)
            return true;
        return hit.type switch
        {
            CellData.DamageType.PENCIL => target.isPencil(),
            CellData.DamageType.CANDLE => target.isCandle(),
            CellData.DamageType.CELL_MODIFIER => target.isCellModifier() && target.getCellModifierType() == hit.cellModifier,
            _ => false,
        };
    }

    private static bool countsAsItself(Target target, CellData.DamageType hit) => hit switch
    {
        CellData.DamageType.COOKIE => target.isCookie(),
        CellData.DamageType.CRYSTAL => target.isCrystal(),
        CellData.DamageType.NUT => target.isNut(),
        CellData.DamageType.BALL => target.isBall(),
        CellData.DamageType.RING_BOX => target.isRingBox(),
        CellData.DamageType.TULIP => target.isTulip(),
        _ => false,
    };

    private void increaseTargetValue(int key, Target currentTarget, List<TargetCompletionData> counted)
    {
        var data = new TargetCompletionData();
        data.setTrue(key);
        counted.Add(data);
        currentTarget.currentCount++;
        changeTrackingInformation(key, currentTarget);
    }

    private void change(CellModifierTypes type, Action<Target> apply)
    {
        foreach (var (index, target) in levelTargets)
        {
            if (target.getCellModifierType() == type)
                apply(target);
            changeTrackingInformation(index, target);
        }
    }

    private List<int> indexesOf(Func<Target, bool> condition) =>
        [.. levelTargets.Where(pair => condition(pair.Value)).Select(pair => pair.Key)];
}
