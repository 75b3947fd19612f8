using System.Diagnostics;
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Bench.Match3;

/// <summary>What the searches cost on full 9 x 9 fields at rest. Hints and real matches must not allocate.</summary>
public static class MatchSearchBenchmark
{
    private const int FIELDS = 50;
    private const int ROUNDS = 200;

    public static void run()
    {
        var chance = new Chance(5);
        var levels = Enumerable.Range(0, FIELDS).Select(_ => new BenchLevel(createField(chance))).ToList();
        var real = levels.ConvertAll(level => (level.create<FieldCombinationSearcher>(), level.create<CombinationComparer>()));
        var hints = levels.ConvertAll(level => level.command<SearchMatchesCommand>());
        var moves = levels.ConvertAll(level => level.create<MatchSearcher>());

        measure("real match search", 0.1, i => real[i].Item2.compareAndNormalizeRawCombination(real[i].Item1.findAllRawCombinations()));
        measure("hint and no-move search", 0.3, i => hints[i].findBestMove());
        measure("possible moves of the refill", 0.3, i => moves[i].findAllPossiblesCombinationsOnField(false));
    }

    private static void measure(string name, double limitMs, Action<int> search)
    {
        for (var i = 0; i < FIELDS * ROUNDS / 4; i++)
            search(i % FIELDS);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < FIELDS * ROUNDS; i++)
            search(i % FIELDS);
        var ms = watch.Elapsed.TotalMilliseconds / (FIELDS * ROUNDS);
        allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (FIELDS * ROUNDS);
        Console.WriteLine($"{name}: {ms:0.0000} ms (limit {limitMs}), {allocated} bytes");
    }

    private static LevelModel createField(Chance chance)
    {
        var model = new LevelModel { levelSize = new LevelSize(9, 9), colorLimit = 6 };
        model.initializeModel();
        var blocks = new CellBlockController(model.clock);
        for (var x = 0; x < 9; x++)
            for (var y = 0; y < 9; y++)
            {
                var piece = new Entity { subtype = chance.range(1, 7) };
                piece.initialize(model, EntityTypes.GEM);
                model.setGameFieldData(new Cell(model, (x, y), blocks) { entity = piece });
            }
        model.createCellExistFlags();

        var searcher = new BenchLevel(model).create<FieldCombinationSearcher>();
        while (searcher.findAllRawCombinations() is { Count: > 0 } groups)
            foreach (var group in groups)
                chance.pick(group.tempCells).entity!.subtype = chance.range(1, 7);
        return model;
    }

    private sealed class BenchLevel : ILevelController
    {
        public BenchLevel(LevelModel levelModel)
        {
            this.levelModel = levelModel;
            commandRunner = new CommandRunner(this);
        }

        public LevelModel levelModel { get; }

        public CommandRunner commandRunner { get; }

        public IHintManager hintManager { get; } = new HintManager();

        public bool didPlayerMakeFirstMove => true;

        public T create<T>() where T : IComponent, new()
        {
            var component = new T();
            component.initialize(this);
            return component;
        }

        public T command<T>() where T : ICommand, new()
        {
            var command = new T();
            command.initialize(this);
            return command;
        }
    }
}
