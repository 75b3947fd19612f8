/*
 * Compares what each goal asks for with what the field can supply, and yields a sentence for each
 * mismatch. The path runs from findFaults through countSupply, which adds up pieces, jars, birds
 * or candles, or answers ENDLESS where something keeps bringing more. Carpet goals take a separate
 * path through findCarpetFault, since they depend on where carpet lies and not on a number.
 * Nothing is stored between calls; all is read from the LevelPlan.
 */
using Velmora.Game.Match3.Elements.BirdHouses;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Checks;

/// <summary>Finds the goals of a level for which its field neither holds nor brings enough.</summary>
public static class SupplyChecker
{
    /// <summary>
    /// As the largest int it is never below a goal's limit, so an endless supply can't raise a
    /// fault.
    /// </summary>
    private const int ENDLESS = int.MaxValue;

    /// <summary>
    /// An iterator: nothing is checked until the caller enumerates, and one goal can yield several
    /// faults.
    /// </summary>
    public static IEnumerable<string> findFaults(LevelPlan plan, IReadOnlyCollection<Target> goals)
    {
        foreach (var goal in goals)
        {
            // The "is var" part always matches and only keeps the number for the message. A supply
            // equal to the limit is enough: 10 asked and 9 held is a fault, 10 held is not.
            if (goal.isCollectable() && countSupply(plan, goal) is var supply && supply < goal.limitCount)
                yield return $"{goal.getTypeName()} asks for {goal.limitCount}, which is more than the field holds: {supply}";
            if (goal.removeGoal == Target.RemoveTypes.BASKET)
                yield return "baskets count by their candles: collect CANDLE";
            // Looks through all goals, so it doesn't matter whether the bush goal stands before or
            // after the grass goal.
            if (goal.isGrass() && leavesGrass(plan) && !goals.Any(static other => other.isCatBush()))
                yield return $"{goal.getTypeName()} would be reached while bushes still stand: remove CAT_BUSH too";
            if (goal.isCarpet() && findCarpetFault(plan) is { } fault)
                yield return fault;
        }
    }

    /// <summary>Whether bushes will bring grass that the field doesn't have yet.</summary>
    public static bool leavesGrass(LevelPlan plan) => plan.all(CAT_BUSH).Exists(static bush => !bush.disabledGrass);

    /// <summary>
    /// Goals without a case of their own count as ENDLESS and so never fail here. Candles are the
    /// summed hit points of the baskets: two with 3 and 4 supply 7.
    /// </summary>
    private static int countSupply(LevelPlan plan, Target goal) => goal.collectGoal switch
    {
        Target.CollectTypes.COOKIE =>
            plan.level.countCookies > 0 || generates(plan, GeneratorDropTypes.COOKIE_1, GeneratorDropTypes.COOKIE_3)
                ? ENDLESS
                : countPieces(plan, EntityTypes.COOKIE),
        Target.CollectTypes.BALL =>
            generates(plan, GeneratorDropTypes.BALL_1, GeneratorDropTypes.BALL_3) ? ENDLESS : countPieces(plan, EntityTypes.BALL),
        Target.CollectTypes.CRYSTAL =>
            plan.all(SPAWNER).Count > 0 && plan.level.countCookies != 1 ? ENDLESS : countPieces(plan, EntityTypes.CRYSTAL),
        Target.CollectTypes.INGREDIENT_1 or Target.CollectTypes.INGREDIENT_2 => goal.possibleLevelCount > 0
            ? ENDLESS
            : countPieces(plan, EntityTypes.INGREDIENT, (int)goal.getIngredientType()) + countBirds(plan, goal.getIngredientType()),
        Target.CollectTypes.CANDLE => plan.all(BASKET).Sum(static basket => basket.hp),
        Target.CollectTypes.PENCIL => plan.cells.Any(static cell => cell.hasPensil()) ? ENDLESS : 0,
        Target.CollectTypes.MULTICOLOR_GEM => countPieces(plan, EntityTypes.GEM, (int)GemColors.MULTICOLOR),
        _ => ENDLESS,
    };

    /// <summary>Where every new piece becomes a cookie, so does all that generators drop.</summary>
    private static bool generates(LevelPlan plan, GeneratorDropTypes first, GeneratorDropTypes last) => plan.level.countCookies != 1
        && plan.all(GENERATOR)
            .Exists(generator => generator.generatorDrop is { period: > 0, type: var type } && type >= first && type <= last);

    /// <summary>Those on the field and those in jars.</summary>
    private static int countPieces(LevelPlan plan, EntityTypes type, int? subtype = null) =>
        plan.cells.Count(cell => cell.entity?.entityType == type && (subtype ?? cell.entity.subtype) == cell.entity.subtype)
        + plan.all(BOTTLE_V2).SelectMany(static jar => jar.bottleV2Drops ?? [])
            .Where(drop => drop.entityTypes == (int)type && (subtype ?? drop.gradation) == drop.gradation)
            .Sum(static drop => drop.fallCount);

    /// <summary>
    /// Added to the ingredients on the field and in jars; zero for an ingredient that birds don't
    /// bring.
    /// </summary>
    private static int countBirds(LevelPlan plan, IngredientTypes type) =>
        type == BirdSpawner.birdIngredientType ? plan.all(BIRD_HOUSE).Count * DestroyBirdHouseCommand.MAX_BIRDS_COUNT : 0;

    /// <summary>
    /// Returns the first fault only, or null when carpet can start and reach what it must.
    /// </summary>
    private static string? findCarpetFault(LevelPlan plan)
    {
        // Carpet on a cell that never takes any doesn't count as a start.
        if (!plan.cells.Any(cell => cell.hasCarpet() && !neverTakesCarpet(cell)))
            return "there is no carpet that could spread";
        if (plan.all(WALLPAPER).Count > 0 && !plan.cells.Any(static cell => cell.hasCarpet() && cell.hasCellModifier(STONE)))
            return "wallpaper could take all carpet, and then none could spread: lay some on a stone";
        // Names just the first such cell, so a level with several shows the next one after each
        // correction.
        return plan.cells.FirstOrDefault(cell => !cell.hasCarpet() && neverTakesCarpet(cell)) is { } bare
            ? $"no carpet can ever come into cell {bare}, so it needs some from the start"
            : null;
    }

    private static bool neverTakesCarpet(LevelCell cell) => cell.hasGenerator() || cell.hasCellModifier(BOTTLE_V2_TS);
}
