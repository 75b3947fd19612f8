/*
 * Checks the refill from the choice of a worker to the piece that enters a column. A
 * GFF_DecisionMaker picks the kind of refill for the next move, planning turns the cells marked
 * with isUseByAlgorithm into queues of pieces per column, and the falling code takes pieces from
 * those queues. Most tests use a FieldOnlyLevel and call one stage directly, while others run a
 * whole level. Seeds are set before the stage under test, because the pieces depend on the model's
 * chance.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Elements;
using Velmora.Tests.Game.Match3.Matching;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Algorithm;

public class RefillTests
{
    [Fact]
    public void aRefillThatLeavesTheFieldPoorIsFollowedByOneWithBonuses()
    {
        var level = new DrawnLevel("", "R Y B").controller;
        // The order matters: the first round leaves FULL_BUDGET_AUTOFILL as the decision, so the
        // second has to change it back.
        foreach (var (last, next) in new[] { (GFF_DECISION_TYPES.STANDART, GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL), (GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL, GFF_DECISION_TYPES.STANDART) })
        {
            level.onSendCurrentMoveData(new GFF_StandartMoveData { moveDecision = last });
            Assert.Equal(next, level.howFillTheFieldDecisionMaker.getDecisionForMove());
        }
    }

    [Fact]
    public void theLogCountsPlantedMovesByTheWorthOfTheFirst() => GameDriver.play(game =>
    {
        var log = new GFF_Loger(new FillSettings { isLogEnabled = true });
        // Added before init, so it must be gone from the output. The check for M5_B below relies
        // on this.
        log.addDataToLogCombination(BonusTypes.BOMB, 9);
        log.init();
        // The worths add up to 9, but the log multiplies the count by the first worth, 3 x 2 = 6.
        foreach (var worth in new[] { 2, 3, 4 })
            log.addDataToLogCombination(BonusTypes.ROCKET_H, worth);

        log.showFieldData(FieldLogTypes.AFTER_MOVE, new GFF_FieldWorthData());

        var line = Assert.Single(game.log, static line => line.Contains("At the end"));
        Assert.Contains("M4_RH <b><color=brown>count is</color></b> 3   x   <b><color=brown>pattern Worth</color></b> 2   =   6", line);
        Assert.DoesNotContain("M5_B", line);
        return Task.CompletedTask;
    });

    [Fact]
    public void planningLeavesTheFieldAsItWas()
    {
        // One chance runs through all 50 rounds, so the fields differ from each other but are the
        // same in each run of the test.
        var chance = new Chance(5);
        for (var i = 0; i < 50; i++)
        {
            var level = start(RandomFields.create(chance, 7, 7, 5, holes: 0.05, walls: 0.1, ice: 0.2));
            var cells = level.levelModel.getAllCells();
            foreach (var cell in cells)
            {
                // The marks are the planner's input: about three cells in ten are treated as soon
                // to be empty.
                cell.isUseByAlgorithm = chance.happens(0.3);
                if (chance.happens(0.1))
                    cell.addModifier(new CellModifier { type = (int)CellModifierTypes.PARQUET });
            }
            // Taken after the marks and the parquet are set. The marks themselves are not in the
            // text, since planning is expected to clear them.
            var before = describe(cells);

            level.command<PAlgorithmDecisionProcessCommand>().execute(null, null);

            Assert.Equal(before, describe(cells));
            Assert.DoesNotContain(cells, cell => cell.isUseByAlgorithm);
        }
    }

    [Fact]
    public void everyFreedPlaceGetsAPieceWithAColourOfTheLevel()
    {
        var level = start(RandomFields.create(new Chance(5), 3, 3, 4));
        // Two places become free in column 0 and one in column 2, so that many pieces should be
        // planned there.
        foreach (var (x, y) in new[] { (0, 2), (0, 1), (2, 0) })
            level.levelModel.getCell(x, y)!.isUseByAlgorithm = true;

        level.command<PAlgorithmDecisionProcessCommand>().execute(null, null);

        // Column 0 has two planned pieces, so its third request finds none. The piece for column 2
        // is still waiting after that, as each column has its own queue.
        Assert.Equal([true, true, false, true], new[] { 0, 0, 0, 2 }.Select(isChosen));

        bool isChosen(int column)
        {
            var asked = false;
            // The event is raised when nothing was planned for the request. Handlers of earlier
            // calls stay attached, but each sets only the variable of its own call.
            level.howFillTheFieldDecisionMaker.weHaveNoEntitiesToFall += () => asked = true;
            level.howFillTheFieldDecisionMaker.prepareToGetGemAtColumn(column);
            // A piece that was not planned must have a colour of the level too.
            Assert.InRange(level.howFillTheFieldDecisionMaker.getGemFallingAtColumn(level.levelModel, (column, 0)).subtype, 1, 4);
            return !asked;
        }
    }

    [Fact]
    public void whatFallsInIsPlannedBeforeItIsNeeded()
    {
        var level = new DrawnLevel("", [.. Enumerable.Repeat(". . . . . .", 6)]);
        var (decisions, marked, missing) = (level.controller.howFillTheFieldDecisionMaker, new HashSet<int>(), 0);
        // Columns are gathered in a set, so several marks in one column count once.
        level.model.onCellMarkedToWorkWithAlgorithm += cell => marked.Add(cell.positionInModel.x);
        decisions.weHaveNoEntitiesToFall += () => missing++;

        // The rocket clears the bottom row. Each of the 6 columns loses a piece and must be
        // marked, and no piece may be missing from the plan when it falls in.
        level.fire(2, 5, BonusTypes.ROCKET_H);

        Assert.Equal((6, 0), (marked.Count, missing));
    }

    [Fact]
    public void aLevelStartsWithMoves()
    {
        for (var seed = 1u; seed <= 30; seed++)
        {
            var model = FieldSketch.build([.. Enumerable.Repeat("........", 8)]);
            model.chance.reseed(seed);
            var level = new FieldOnlyLevel(model);

            level.command<FillGameFieldCommand>().execute(null, null);

            // No move at all would leave the player stuck at once, and the upper bound of 20 keeps
            // the field from being full of them.
            Assert.InRange(level.create<MatchSearcher>().findAllPossiblesCombinationsOnField(false).Count, 1, 20);
        }
    }

    /// <summary>
    /// The field starts with a worth of 20, and half of that is the limit: 10 still counts as poor,
    /// 10.1 does not. Help comes only while the level is in play and only after a usual refill.
    /// </summary>
    [Theory]
    // A poor field is helped with bonuses once, and then refilled as usual.
    [InlineData(GFF_DECISION_TYPES.STANDART, 10, SessionStatus.PLAY, GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL)]
    [InlineData(GFF_DECISION_TYPES.STANDART, 10.1, SessionStatus.PLAY, GFF_DECISION_TYPES.STANDART)]
    [InlineData(GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL, 0, SessionStatus.PLAY, GFF_DECISION_TYPES.STANDART)]
    [InlineData(GFF_DECISION_TYPES.STANDART, 0, SessionStatus.WIN, GFF_DECISION_TYPES.STANDART)]
    public void choosesTheNextWorker(GFF_DECISION_TYPES last, double worth, SessionStatus status, GFF_DECISION_TYPES expected)
    {
        var decisions = new GFF_DecisionMaker();
        var moveData = new GFF_StandartMoveData { moveDecision = last };
        moveData.addStartFieldData(new GFF_FieldWorthData { fullFieldWorth = 20 });
        // The lack is given as 20 minus the worth, so the worth that remains at the end is the
        // number in the case.
        moveData.addEndMoveWorth(new GFF_FieldWorthData { lackOfWorthIncludeReadyBonuses = 20 - (float)worth });

        decisions.makeDecisionForMove(status, moveData);

        Assert.Equal(expected, decisions.getDecisionForMove());
    }

    [Fact]
    public void aPieceIsHandedOutWhereItWasChosenFor()
    {
        var decisions = new GFF_DecisionMaker();
        // All three wait in column 0, red chosen for row 3, blue and pink for row 0.
        decisions.setFutureFallingGems(new() { [0] = [gem(GemColors.RED, 3), gem(GemColors.BLUE, 0), gem(GemColors.PINK, 0)] });

        // Row 0 skips red and takes blue. Row 5 has no piece of its own, so it gets the first in
        // the queue, red. The last request takes pink and empties the queue.
        Assert.Equal([GemColors.BLUE, GemColors.RED, GemColors.PINK], new[] { 0, 5, 0 }.Select(row =>
            (GemColors)decisions.getGemFallingAtColumn(new LevelModel(), (0, row)).subtype));
        Assert.False(decisions.isNewFallGemsReady());

        static GFF_NewEntityData gem(GemColors color, int row) => new((int)EntityTypes.GEM, (int)color, 0, startYPos: row);
    }

    [Fact]
    public void bonusesThatHelpAPoorFieldNeverFallInSideBySide()
    {
        for (var seed = 1u; seed <= 20; seed++)
        {
            var level = startEmpty(seed, 3);
            var worker = new GFF_FullBudgetAutofillWorker(level.howFillTheFieldDecisionMaker.settings);
            // The worker gets its level here, before it is asked to fill any places.
            worker.init(level);

            worker.startWorking([.. level.levelModel.getAllCells().Select(cell => cell.positionInModel)], new GFF_StandartMoveData(), null);

            var bonuses = level.levelModel.getAllCells().Where(cell => cell.hasBonus()).ToList();
            // On 64 cells 32 is the most that fit without two touching side by side, as on the
            // dark squares of a chessboard.
            Assert.InRange(bonuses.Count, 3, 32);
            Assert.DoesNotContain(bonuses, cell => bonuses.Exists(cell.isNonDiagonalNeighboarOf));
        }
    }

    /// <summary>
    /// With a cell worth of 0 there is nothing to spend on moves, yet one must still be planted.
    /// </summary>
    [Fact]
    public void aLevelStartsWithAMoveHoweverLittleItOffers() =>
        Assert.NotEmpty(fillEmpty(startEmpty(1, 0)).combinationsByMove);

    [Fact]
    public void glidersAreNotOfferedInTheSameCellsTwiceRunning()
    {
        // The first count shows that these seeds do offer gliders. Without it the zero below would
        // prove nothing.
        Assert.True(countGliders(isRepeated: false) > 0);
        Assert.Equal(0, countGliders(isRepeated: true));

        static int countGliders(bool isRepeated)
        {
            var gliders = 0;
            for (var seed = 1u; seed <= 10; seed++)
            {
                var level = startEmpty(seed, 0.9f);
                // All cells are entered as used by a glider, so any glider planted next would
                // repeat one of them.
                if (isRepeated)
                    level.levelHistory.addGliderCombinationToHistory([.. level.levelModel.getAllCells().Select(cell => cell.positionInModel)]);
                // Called after the entry is made, so that the glider belongs to the move before
                // the one being filled.
                level.levelHistory.nextMoveStarted();
                gliders += fillEmpty(level).combinationsByMove.Count(combination => combination.type == BonusTypes.GLIDER);
            }
            return gliders;
        }
    }

    [Fact]
    public void aVeryLongCascadeIsNotFedWithMoreMoves()
    {
        // The same seed and worth do plant moves in a level without a cascade, so the empty result
        // below comes from the cascade alone.
        Assert.NotEmpty(fillEmpty(startEmpty(1, 0.9f)).combinationsByMove);

        var level = startEmpty(1, 0.9f);
        // Reaching the limit is enough, it need not be passed.
        level.matchesInARow = GFF_StandartAlgorithmWorker.LONGEST_CASCADE;
        Assert.Empty(fillEmpty(level).combinationsByMove);
    }

    [Fact]
    public void fivePiecesOfAColourEnterInARowAndTheSixthHasAnother()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("R"));
        // Level and decider are kept for all six rounds, because the run of equal colours has to
        // be remembered from one to the next.
        var (model, decider) = (level.levelModel, level.create<FallDownDecisionComponent>());
        var colors = new List<GemColors>();
        for (var i = 0; i < 6; i++)
        {
            // The same chance chooses the same colour each time.
            model.chance.reseed(1);
            var fall = new FallGameFieldVO();
            fall.addNewEntity(model.getCell(0, 0)!.entity!, "new", 0, 0, false);
            decider.recalculateEntitiesWithHelpOfMoveData(fall, level);
            colors.Add(model.getCell(0, 0)!.entity!.gemColor);
        }
        // Chance alone would give six equal colours. The last one differs because a sixth in a row
        // is refused.
        Assert.Equal([true, true, true, true, true, false], colors.Select(color => color == colors[0]));
    }

    [Fact]
    public void aPieceOfAllColoursAtACornerExcludesOneColourOnly()
    {
        // The G at (1, 2) becomes the piece of all colours and lies diagonally below (0, 1), the
        // place that is asked about.
        var model = FieldSketch.build(".R", "..", ".G", ".B");
        model.getCell(1, 2)!.entity!.subtype = (int)GemColors.MULTICOLOR;
        // The colour is drawn at random, so one draw could miss red even if it is allowed. Sixty
        // draws make that very unlikely.
        Assert.Contains(GemColors.RED, Enumerable.Range(0, 60).Select(_ => new ColorChooseHelper(model).getPossibleColorByNoCombinationCheck((0, 1))));
    }

    /// <summary>A level before its first piece, whose cells should each bring that much.</summary>
    private static FieldOnlyLevel startEmpty(uint seed, float cellWorth)
    {
        var level = new FieldOnlyLevel(FieldSketch.build([.. Enumerable.Repeat("........", 8)]));
        level.levelModel.chance.reseed(seed);
        var numbers = level.howFillTheFieldDecisionMaker.settings.rtba.algorithm;
        // Equal bounds leave no range to choose from, so each cell has exactly the worth asked
        // for.
        numbers.minCell = numbers.maxCell = cellWorth;
        // The numbers above are set first, so that they hold when the level starts and its budget
        // is counted.
        level.howFillTheFieldDecisionMaker.onStartLevel(level.levelModel, 20);
        level.howFillTheFieldDecisionMaker.countMovesAndTargetsResults(20, null);
        return level;
    }

    /// <summary>
    /// The foreman returns nothing, so the plan is taken from the history of the current turn. The
    /// cast fails if another kind of fill data was stored there.
    /// </summary>
    private static GFF_StandartMoveData fillEmpty(FieldOnlyLevel level)
    {
        level.create<GFF_Foreman>().fillGameFieldOnLevelCreation();
        return (GFF_StandartMoveData)level.levelHistory.getCurrentTurnFieldFillData();
    }

    /// <summary>
    /// For models that already have their pieces: the field is declared created instead of being
    /// filled, and the decision maker is started by hand with 20 moves.
    /// </summary>
    private static FieldOnlyLevel start(LevelModel model)
    {
        var level = new FieldOnlyLevel(model);
        model.isFieldCreated = true;
        level.howFillTheFieldDecisionMaker.onStartLevel(model, 20);
        return level;
    }

    /// <summary>
    /// Besides the look of a piece, the text holds its hash code, its number of modifiers and
    /// whether it points back to its cell. Planning that tries out pieces and restores only the
    /// look would be noticed.
    /// </summary>
    private static string describe(Cell[] cells) => string.Join('\n', cells.Select(cell =>
        $"{cell.entity?.GetHashCode()} {cell.entity} {cell.entity?.getAllModifiers().Count} {cell.entity?.cell == cell} {cell.getAllModifiers().Count}"));
}
