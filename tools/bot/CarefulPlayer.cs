using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>
/// Plays as someone who knows the rules and watches the goals: weighs what each move brings him nearer to them, makes bonuses,
/// and keeps them until they strike something worth it, or until little is left to do. He looks one move ahead. How many moves he
/// has doesn't change his mind, on which <see cref="RoadSurvey.fitMoves"/> relies.
/// </summary>
public sealed class CarefulPlayer(LevelModel model, Chance chance) : IPlayer
{
    private const double PIECE = 0.06;
    private const double SPENT_BONUS = 1.6;
    private const double GLIDER_HIT = 0.9;
    private const double WANTED_BONUS = 3;
    private const double VICTORY = 10;

    /// <summary>
    /// No bonus, whether kept or new, is worth more than this for each hit that the goals still want. Where only bonuses break what is
    /// wanted, that goes for those alone that serve a goal now.
    /// </summary>
    private const double KEPT_FOR_A_HIT = 0.25;

    /// <summary>People don't see everything: two moves that are about as good may change places.</summary>
    private const float BLUR = 0.6f;

    /// <summary>What a new bonus promises, by its kind.</summary>
    private static readonly double[] _promise = [0, 2.4, 2.4, 2.0, 3.2, 4.5];

    public Move choose(List<Move> moves)
    {
        var wishes = new Wishes(model);
        var dearest = KEPT_FOR_A_HIT * model.targets!.countTargets();
        return moves.MaxBy(move => weigh(move, wishes, dearest) + chance.range(0, BLUR))!;
    }

    private static double weigh(Move move, Wishes wishes, double dearest)
    {
        var (promise, price) = (_promise[(int)move.made], SPENT_BONUS * move.spent);
        if (!wishes.areForBonusesOnly)
            promise = Math.Min(promise, dearest);
        if (price > dearest && (!wishes.areForBonusesOnly || wishes.serves(move)))
            price = dearest;
        var worth = promise - price + GLIDER_HIT * move.gliderHits + wishes.weighSpreading(move)
            + wishes.weighSteering(move);
        if (wishes.wins(move))
            worth += VICTORY;
        if (wishes.wantsBonus(move.made) || move.spent > 0 && wishes.wantsBonus(move.cell.entity!.bonusType))
            worth += WANTED_BONUS;
        foreach (var cell in move.pieces)
            worth += PIECE + wishes.weighPiece(cell);
        foreach (var cell in move.grounds)
            worth += wishes.weighElement(cell);
        foreach (var cell in move.neighbors)
            worth += wishes.weighNeighbor(cell);
        return worth;
    }
}
