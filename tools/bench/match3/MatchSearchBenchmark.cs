/*
 * Times the rules of the game without views or drawing. run starts 50 levels from the seeds 0 to
 * 49 and prepares a searcher for each, then passes each kind of work to measure, which goes round
 * the fields, prints the figures and compares the mean with a limit. The searches and refills work
 * on the same levels one after another, while the play of whole levels starts new ones.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Bench.Match3;

/// <summary>What the searches, the refill and whole levels cost on full 9 x 9 fields. Hints and real matches must not allocate.</summary>
public static class MatchSearchBenchmark
{
    private const int FIELDS = 50;
    private const int ROUNDS = 100;

    /// <summary>Prints the figures, and tells whether all are within their limits.</summary>
    public static bool run()
    {
        var isGood = true;
        var levels = Enumerable.Range(0, FIELDS).Select(i => start(new Chance((ulong)i))).ToList();
        // A search takes both: the searcher finds the raw combinations, and the comparer then
        // sorts them out. They are made beforehand so that their creation isn't measured.
        var real = levels.ConvertAll(level => (create<FieldCombinationSearcher>(level), create<CombinationComparer>(level)));
        var hints = levels.ConvertAll(level => level.commandRunner.getCommand<SearchMatchesCommand>());
        var moves = levels.ConvertAll(create<MatchSearcher>);

        measure("real match search", 0.1, ROUNDS,
            i => real[i].Item2.compareAndNormalizeRawCombination(real[i].Item1.findAllRawCombinations()));
        measure("hint and no-move search", 0.3, ROUNDS, i => hints[i].findBestMove());
        measure("possible moves of the refill", 0.3, ROUNDS, i => moves[i].findAllPossiblesCombinationsOnField(false));
        // On 81 cells a step of 3 marks 27 of them, and a step of 27 marks three: 0, 27 and 54.
        measure("refill after a third of the field", 2, ROUNDS, i => refill(levels[i], 3));
        measure("refill after one match", 2, ROUNDS, i => refill(levels[i], 27));
        // Playing uses a level up, so the work starts its own each time and the starting is part
        // of the figure. The seeds 100 to 149 differ from those above.
        measure("level of 25 moves", 100, 2, i => play(start(new Chance((ulong)i + 100)), 25));
        return isGood;

        void measure(string name, double limitMs, int rounds, Action<int> work) =>
            isGood &= MatchSearchBenchmark.measure(name, limitMs, rounds, work);
    }

    /// <summary>
    /// Runs the work for half as many turns unmeasured first, 2500 for 100 rounds, so that
    /// compiling weighs less on the figures. The verdict rests on the mean time; the worst time and
    /// the bytes are for the reader.
    /// </summary>
    private static bool measure(string name, double limitMs, int rounds, Action<int> work)
    {
        for (var i = 0; i < FIELDS * rounds / 2; i++)
            work(i % FIELDS);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var worst = 0d;
        var total = Stopwatch.StartNew();
        for (var i = 0; i < FIELDS * rounds; i++)
        {
            var before = total.Elapsed;
            work(i % FIELDS);
            worst = Math.Max(worst, (total.Elapsed - before).TotalMilliseconds);
        }
        var ms = total.Elapsed.TotalMilliseconds / (FIELDS * rounds);
        // Whole-number division: less than one byte a call on average is shown as 0.
        allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (FIELDS * rounds);
        Console.WriteLine($"{name}: {ms:0.0000} ms, at worst {worst:0.0000} (limit {limitMs}), {allocated} bytes");
        return ms <= limitMs;
    }

    /// <summary>Plans the pieces that fall in when every n-th piece goes.</summary>
    private static void refill(LevelController level, int every)
    {
        var cells = level.levelModel.getAllCells();
        for (var i = 0; i < cells.Length; i += every)
            cells[i].isUseByAlgorithm = true;
        // The command works on the cells marked just before, so the marking has to come first.
        level.commandRunner.runCommand(CommandKinds.P_PROCESS_ALGORITHM);
        level.levelModel.clock.advance(0.1);
    }

    private static void play(LevelController level, int moves)
    {
        // Goes on in steps of a sixtieth of a second until the moves are used up or the level is
        // no longer in play. What the last move sets off isn't played out, as the loop ends right
        // after it.
        while (moves > 0 && level.currentStatus == SessionStatus.PLAY)
        {
            level.onFixedStep();
            level.onFrame(1 / 60f);
            var hint = level.levelModel.hintCombination;
            // While pieces still move or no hint is there yet, time passes without a move being
            // spent.
            if (!level.commandFlowController.isWaitingUserInput() || !level.levelModel.isGameFieldStable() || hint.switchCell == null)
                continue;
            moves--;
            level.commandFlowController.switchEntities(hint.switchCell, hint.targetCell);
        }
    }

    /// <summary>
    /// The same chance gives the same level, which makes the fields repeatable between runs.
    /// </summary>
    private static LevelController start(Chance chance)
    {
        var description = new LevelVO
        {
            levelSize = [9, 9],
            countOfMoves = 100,
            colorLimit = 6,
            LT = [new RawTarget { type = (int)Target.Types.COLLECT, subtype = (int)Target.CollectTypes.RED_GEM, limit = 999 }],
            gameField = [.. from x in Enumerable.Range(0, 9) from y in Enumerable.Range(0, 9) select new LevelCell { position = [x, y] }],
        };
        var level = new LevelController(new LoneLevel(description), chance);
        level.startLevel();
        return level;
    }

    private static T create<T>(LevelController level) where T : IComponent, new()
    {
        // The component reads its level in initialize, so it must not be used before that call.
        var component = new T();
        component.initialize(level);
        return component;
    }
}
