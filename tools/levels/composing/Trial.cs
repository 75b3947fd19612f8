using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// What many games with plenty of moves say about a level: how any smaller number of moves would do, and how the goals go along.
/// </summary>
public sealed class Trial
{
    public const int PLENTY_OF_MOVES = 45;

    /// <summary>Moves after which a player should have seen what to do.</summary>
    private const int OPENING = 5;

    /// <summary>Moves for which a cell can lie empty without looking forgotten.</summary>
    private const int SHORT_DROUGHT = 2;

    private readonly Log[] _logs;
    private readonly List<int> _needed;

    public Trial(LevelRun run, int id, LevelVO level, int games, PlayerKinds player = PlayerKinds.Careful)
    {
        var moves = level.countOfMoves;
        level.countOfMoves = PLENTY_OF_MOVES;
        _logs = [.. Enumerable.Range(0, games).Select(_ => new Log(level.LT!.Length))];
        var results = run.measure(id, level, games, player: player, watch: game => _logs[game].add);
        level.countOfMoves = moves;
        _needed = [.. results.Select(static game => game.outcome == Outcome.Won ? PLENTY_OF_MOVES - game.movesLeft : PLENTY_OF_MOVES + 1)];
        isSound = !Array.Exists(results, static game => game.isFaulty);
        reshuffles = results.Average(static game => game.reshuffles);
        foreach (var (log, needed) in _logs.Zip(_needed))
            log.close(needed);
    }

    /// <summary>Whether no game got stuck or logged an error.</summary>
    public bool isSound { get; }

    public double reshuffles { get; }

    /// <summary>How far the moves for 10 and for 90 % lie apart, measured by those for 50 %. Where it is much, luck decides.</summary>
    public double luck => (rank(0.9) - rank(0.1)) / (double)Math.Max(1, rank(0.5));

    /// <summary>Of a hundred games, those that need no more moves than these.</summary>
    public double percentWon(int moves) => 100.0 * _needed.Count(count => count <= moves) / _needed.Count;

    public int fitMoves(Band band) => RoadSurvey.chooseMoves(_needed, band);

    /// <summary>Which part of its goals the middle one of the lost games still lacks.</summary>
    public double shortAfter(int moves)
    {
        var lost = _logs.Where((_, game) => _needed[game] > moves).Select(log => log.missingAfter(moves)).Order().ToList();
        return lost.ElementAtOrDefault(lost.Count / 2);
    }

    /// <summary>Which part of a game the first goal is reached before the last one; 0 where both end with the same move.</summary>
    public double gap => _logs.Average(static log => 1 - log.reached.Min() / (double)log.reached.Max());

    /// <summary>How much of the goals the first moves do, measured by what an even pace would do.</summary>
    public double openingAt(int moves) => _logs.Average(static log => 1 - log.missingAfter(OPENING)) * moves / OPENING;

    /// <summary>How many cells lie empty for longer than a few moves, on the average of a game with that many moves.</summary>
    public double droughtIn(int moves) => _logs.Average(log => log.countForgotten(moves));

    /// <summary>The move with which a goal is reached in the middle one of the games.</summary>
    public int reached(int goal) => _logs.Select(log => log.reached[goal]).Order().ElementAt(_logs.Length / 2);

    public string describe(int moves) =>
        $"{moves} moves, {percentWon(moves):0} %, short {shortAfter(moves):P0}, gap {gap:P0}, "
        + $"opening {openingAt(moves):0.0}, luck {luck:0.0}, dry {droughtIn(moves):0.0}";

    private int rank(double share) => _needed.Order().ElementAt((int)(share * _needed.Count));

    /// <summary>One game, move by move.</summary>
    private sealed class Log(int goals)
    {
        private readonly double[] _missing = new double[PLENTY_OF_MOVES + 1];
        private readonly int[] _forgotten = new int[PLENTY_OF_MOVES + 1];
        private readonly Dictionary<Cell, int> _emptySince = [];
        private int _wanted;
        private int _last;

        public int[] reached { get; } = new int[goals];

        public void add(int movesLeft, LevelModel field)
        {
            var targets = field.targets!;
            var spent = Math.Max(0, PLENTY_OF_MOVES - movesLeft);
            var missing = targets.countTargets();
            _wanted = Math.Max(_wanted, missing);
            _missing[spent] = missing / (double)Math.Max(1, _wanted);
            _last = spent;
            foreach (var cell in field.getAllCells())
                if (cell.type == CellTypes.NONE || cell.hasEntity() || cell.isBlockByCellModifier() || cell.isHidden())
                    _emptySince.Remove(cell);
                else if (_emptySince.TryAdd(cell, spent) is false && spent - _emptySince[cell] >= SHORT_DROUGHT)
                    _forgotten[spent]++;
            foreach (var (index, target) in targets.levelTargets)
                if (target.isCompleted && reached[index] == 0)
                    reached[index] = Math.Max(1, spent);
        }

        public void close(int needed)
        {
            for (var goal = 0; goal < reached.Length; goal++)
                if (reached[goal] == 0)
                    reached[goal] = Math.Max(1, needed);
            if (needed > PLENTY_OF_MOVES)
                for (var move = _last + 1; move <= PLENTY_OF_MOVES; move++)
                    _missing[move] = _missing[_last];
        }

        public double countForgotten(int moves) => Math.Min(moves, _last + 1) is > 0 and var played ? _forgotten.Take(played).Sum() / (double)played : 0;

        public double missingAfter(int moves) => _missing[Math.Min(moves, PLENTY_OF_MOVES)];
    }
}
