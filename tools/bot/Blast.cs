using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>
/// What a player expects of a bonus, or of a pair of them: the cells it strikes, and how many hits gliders carry elsewhere.
/// </summary>
public readonly record struct Blast(List<Cell> cells, int gliderHits)
{
    /// <summary>A glider that carries another bonus brings about that many hits to its target.</summary>
    private const int CARGO_HITS = 5;

    public static Blast ofBonus(Cell at, BonusTypes type) =>
        new([at, .. PatternsOfExplosions.getSimpleExplodePatternByType(type)!.getExplodeAreaByPattern(at).Where(cell => cell != at)],
            type == BonusTypes.GLIDER ? 1 : 0);

    public static Blast ofRainbow(Cell partner) => new(select(partner, cell => cell.entity?.gemColor == partner.entity!.gemColor), 0);

    public static Blast ofPair(Cell at, BonusTypes one, BonusTypes other)
    {
        var (weak, strong) = rank(one) <= rank(other) ? (one, other) : (other, one);
        return (weak, strong) switch
        {
            (BonusTypes.RAINBOW, _) => new(select(at, _ => true), 0),
            // Every piece of a colour becomes the other bonus, which clears about every second cell.
            (_, BonusTypes.RAINBOW) => new(select(at, cell => (cell.positionInModel.x + cell.positionInModel.y) % 2 == 0), 0),
            (BonusTypes.GLIDER, BonusTypes.GLIDER) => ofBonus(at, BonusTypes.GLIDER) with { gliderHits = 3 },
            (BonusTypes.GLIDER, _) => ofBonus(at, BonusTypes.GLIDER) with { gliderHits = CARGO_HITS },
            (BonusTypes.BOMB, _) => new(select(at, cell => distance(cell, at) is { x: <= 3, y: <= 3 }), 0),
            (_, BonusTypes.BOMB) => new(select(at, cell => distance(cell, at) is { x: <= 1 } or { y: <= 1 }), 0),
            _ => new(select(at, cell => distance(cell, at) is { x: 0 } or { y: 0 }), 0),
        };
    }

    private static int rank(BonusTypes type) => type switch
    {
        BonusTypes.GLIDER => 0,
        BonusTypes.ROCKET_H or BonusTypes.ROCKET_V => 1,
        BonusTypes.BOMB => 2,
        _ => 3,
    };

    private static GridPosition distance(Cell cell, Cell other)
    {
        var way = cell.positionInModel - other.positionInModel;
        return (Math.Abs(way.x), Math.Abs(way.y));
    }

    private static List<Cell> select(Cell at, Predicate<Cell> isStruck) => [.. Array.FindAll(at.levelModel.getAllCells(), isStruck)];
}
