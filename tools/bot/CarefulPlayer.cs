using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Bot;

/// <summary>
/// Plays as someone who knows the rules and watches the goals: weighs what each move brings him nearer to them, makes bonuses,
/// and keeps them until they strike something worth it. He looks one move ahead.
/// </summary>
public sealed class CarefulPlayer(LevelModel model, Chance chance) : IPlayer
{
    private const double GOAL = 1;
    private const double OBSTACLE = 0.5;
    private const double PIECE = 0.06;
    private const double SPENT_BONUS = 1.6;
    private const double CHAINED_BONUS = 1.2;
    private const double BELOW_INGREDIENT = 0.7;
    private const double GLIDER_HIT = 0.9;
    private const double WANTED_BONUS = 3;

    /// <summary>People don't see everything: two moves that are about as good may change places.</summary>
    private const float BLUR = 0.6f;

    /// <summary>What a new bonus promises, by its kind.</summary>
    private static readonly double[] _promise = [0, 2.4, 2.4, 2.0, 3.2, 4.5];

    public Move choose(List<Move> moves)
    {
        var goals = model.targets!.levelTargets.Values.Where(target => !target.isCompleted).ToList();
        return moves.MaxBy(move => weigh(move, goals) + chance.range(0, BLUR))!;
    }

    private double weigh(Move move, List<Target> goals)
    {
        var worth = _promise[(int)move.made] - SPENT_BONUS * move.spent + GLIDER_HIT * move.gliderHits;
        if (goals.Exists(goal => wantsBonus(goal, move.made) || move.spent > 0 && wantsBonus(goal, move.cell.entity!.bonusType)))
            worth += WANTED_BONUS;
        foreach (var cell in move.pieces)
            worth += PIECE + weighPiece(cell, goals);
        foreach (var cell in move.grounds)
            worth += weighElement(cell, goals);
        foreach (var cell in move.neighbors)
            worth += weighElement(cell, goals);
        return worth;
    }

    private double weighPiece(Cell cell, List<Target> goals)
    {
        if (cell.entity is not { } piece)
            return 0;
        if (piece.getHigestModifier() is { } cover)
            return goals.Exists(goal => goal.getEntityModifierType() == cover.entityModifierType) ? GOAL : OBSTACLE;
        var worth = piece.isBonus() ? CHAINED_BONUS : 0;
        if (goals.Exists(goal => isWanted(goal, piece)))
            worth += GOAL;
        if (goals.Exists(goal => goal.isIngredient()) && hasIngredientAbove(cell))
            worth += BELOW_INGREDIENT;
        return worth;
    }

    private static bool isWanted(Target goal, Entity piece) =>
        goal.isGemCollect() && goal.getGemColor() == piece.gemColor || goal.isCookie() && piece.isCookie()
        || goal.isRemovableEntityTarget() && goal.getEntityType() == piece.entityType
        || wantsBonus(goal, piece.bonusType);

    private static bool wantsBonus(Target goal, BonusTypes type) =>
        type > BonusTypes.NONE && goal.isBonusCollect()
        && (goal.collectGoal == Target.CollectTypes.BONUS || goal.getBonusType() == type || goal.isRocketCollect() && type == BonusTypes.ROCKET_H);

    private static double weighElement(Cell cell, List<Target> goals) =>
        cell.getHigestModifier() is not { } element || !cell.hasExploadingModifier() ? 0
        : goals.Exists(goal => goal.getCellModifierType() == element.cellModifierType) ? GOAL
        : cell.isBlockByCellModifier() ? OBSTACLE : 0;

    private bool hasIngredientAbove(Cell cell)
    {
        for (var at = cell.positionInModel; at.y >= 0; at += (0, -1))
            if (model.getCell(at).hasIngredient())
                return true;
        return false;
    }
}
