/*
 * Writes a readable trace of each refill: the decision, the worth counted for the field, the moves
 * and bonuses planted, and the totals at the end. Its own state is a tally per kind, which init
 * clears, addDataToLogCombination fills and the AFTER_MOVE report prints. Each public method that
 * writes checks settings.isLogEnabled before it builds its text, and the private helpers rely on
 * that check. Small helpers at the end add the prefix, colour the labels and shorten the names.
 */
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Explains each refill in the log, for testers who have switched that on.</summary>
public sealed class GFF_Loger(FillSettings settings)
{
    /// <summary>
    /// Opens the ordinary lines; the two column warnings open with MISSING_COLUMN instead.
    /// </summary>
    private const string PREFIX = "<b><color=red>[Algorithm]</color></b>   ";
    private const string MISSING_COLUMN = "<b><color=magenta>[Algorithm Decision Warning] We have no color for column</color></b> ";

    /// <summary>How many moves of each kind this refill has planted, and what one is worth.</summary>
    private readonly Dictionary<BonusTypes, (int count, float worth)> _logsCombinations = [];

    /// <summary>A refill begins.</summary>
    public void init() => _logsCombinations.Clear();

    /// <summary>
    /// The text is built behind the check, so a switched-off log costs no string work.
    /// </summary>
    public void showCurrentDecision(GFF_DECISION_TYPES neededDecision, int currentMove)
    {
        if (settings.isLogEnabled)
            write($"{brown("Algorithm will work on decision")} {neededDecision}  {brown("Current move is")} {currentMove}");
    }

    /// <summary>
    /// GFF_Foreman calls this for every report of the workers it listens to. The data keeps
    /// changing during a run, so the numbers are those at the moment of the call.
    /// </summary>
    public void showFieldData(FieldLogTypes type, GFF_FieldWorthData data)
    {
        if (!settings.isLogEnabled)
            return;
        switch (type)
        {
            case FieldLogTypes.WORTHY_CELLS_LOG:
                write($"{brown("Worthy Cells count")} {data.worthyCellsCount}");
                break;
            case FieldLogTypes.AFTER_MOVE:
                showFieldValuesAfterMoveLog(data);
                break;
            // The average is computed on reading: a lack of 12 over 8 free cells prints 1.5, while
            // no free cells or no lack left prints 0.
            case FieldLogTypes.AFTER_COMBINATION:
                write($"{brown("Current average free cell cost")} {data.averageCellWorth}     {brown("We count is as lack of worth")} "
                    + $"{data.lackOfWorth}      {brown("divide on free cells count")} {data.freeCellsCount}");
                break;
            // The count printed is worthyCellsCount, the factor used in fullFieldWorth. That total
            // also holds the worth of modifiers, so it can be higher than the product of the two
            // numbers shown.
            default:
                write($"{brown("So, before generate new combinations We have field worth")} {data.fullFieldWorth}\n"
                    + $"{brown("it counts as Free Cell worth")} {data.currentCellWorth}   {brown("multiply free cells count")} "
                    + $"{data.worthyCellsCount}   {brown("free possible worth")} {data.lackOfWorth}");
                break;
        }
    }

    /// <summary>Counts a move that was planted; all of a kind count with the worth of the first.</summary>
    public void addDataToLogCombination(BonusTypes type, float patternWorth)
    {
        // The tally runs even when the log is off. A first move worth 3 stores (1, 3); a second of
        // the same kind worth 4 makes it (2, 3), and the final report shows 2 x 3 = 6.
        var (count, worth) = _logsCombinations.GetValueOrDefault(type, (0, patternWorth));
        _logsCombinations[type] = (count + 1, worth);
    }

    /// <summary>A move was planted.</summary>
    public void sucessfulCombinationLog(GFF_CombinationData combination)
    {
        // The combination needs a start cell once the log is on, because reading Value of a
        // missing one throws. The start cell is also among the cells, so its position appears
        // twice in the line.
        if (settings.isLogEnabled)
            write($"{brown("Combinaton created of type")} {combination.type}    {brown("we randomly choose from")} "
                + string.Concat(combination.choosedFromTypes.Select(static type => shortNameOf(type) + "  "))
                + $"\n{brown("Color")} {combination.color}        {brown("worth")} {combination.worth}      "
                + $"{brown("start point is")} {textOf(combination.getStartCellInCombination()!.Value.positionInModel)}"
                + pointsOf(combination.cells.Select(static cell => cell.positionInModel)));
    }

    /// <summary>The moves that are on the field already.</summary>
    public void showCurrentCombinationLog(List<Combination> currentCombinations, Func<BonusTypes, float> worthOf)
    {
        if (!settings.isLogEnabled)
            return;
        // The worth comes from the caller's function, which keeps this class free of the price
        // tables.
        foreach (var combination in currentCombinations)
        {
            // The first cell speaks for the whole combination, so the list must not be empty. A
            // missing piece, or one that is neither gem nor ball, prints as NONE.
            var color = combination.cells[0].entity is { } piece && (piece.isGem() || piece.isBall()) ? piece.gemColor : GemColors.NONE;
            write($"{brown("We have already combination Type")} {shortNameOf(combination.type)}      {brown("Color")} {color}    "
                + $"{brown("Worth")} {worthOf(combination.type)}"
                + string.Concat(combination.cells.Select(static cell => $"    {brown("point is")} {textOf(cell.positionInModel)}")));
        }
    }

    public void showReadyBonusLog(GameFF_BonusData bonus)
    {
        if (settings.isLogEnabled)
            write($"{brown("Ready Bonus is")} {bonus.type}    {brown("worth is")} {bonus.worth}    "
                + $"{brown("position is")} {textOf(bonus.positionInModel)}");
    }

    public void showAutofillCombinationLog(GFF_CombinationData combination)
    {
        if (!settings.isLogEnabled)
            return;
        write($"{green("Autofill combination of type")} {combination.type}{green("   color ")}{combination.color}\n"
            + string.Concat(combination.cells.Select(static cell => $"   {green("point is")} {textOf(cell.positionInModel)}")));
        // The gap separates this entry from the next, as it does after the totals of a run.
        writeGap();
    }

    /// <summary>What each cell should bring, and why.</summary>
    public void showFinalMultipliervalue(GFF_TargetsPerMoveData data, float rtbaFinalMultiplier)
    {
        // The 0.00 formats round the printed text alone; the clamped and the final value appear in
        // full.
        if (settings.isLogEnabled)
            write($"{brown("Final values: cell clamped value")} {data.currentCellWorthClamped}   {brown("final value ")} {data.currentCellWorthFinal}   "
                + $"{brown("rtba final multiplier")} {rtbaFinalMultiplier}   {brown("Tt")} {data.desiredCompletionOfGoals_Tt:0.00}   "
                + $"{brown("Tc")} {data.currentCompletionOfGoals_Tc:0.00}   {brown("Md")} {data.movesMade_Md:0.00}   "
                + $"{brown("cell worth before clamp")} {data.currentCellWorthInitial_Cc:0.00}");
    }

    /// <summary>Between which bounds a cell's worth may lie, as configured and with the player's bonus in percent.</summary>
    public void showTheoryAndRealClampedValues(float levelBonus)
    {
        if (!settings.isLogEnabled)
            return;
        var (min, max) = (settings.rtba.algorithm.minCell, settings.rtba.algorithm.maxCell);
        // The bonus is added to 100 percent: with a bonus of 20 a bound of 100 becomes 120, and
        // with a bonus of -20 it becomes 80. Nothing is clamped here; the bounds are merely shown.
        write($"{brown("Theory(predefined) min cell value")} {min}   {brown("Theory(predefined) max cell value")} {max}   "
            + $"{brown("real min cell value")} {(levelBonus + 100) * (min / 100)}   {brown("real max cell value")} {(levelBonus + 100) * (max / 100)}");
    }

    /// <summary>A piece enters a column for which nothing has been chosen.</summary>
    public void showMissingColumn(int column)
    {
        // Comes from prepareToGetGemAtColumn, just before weHaveNoEntitiesToFall is raised, so a
        // piece may still be chosen in time.
        if (settings.isLogEnabled)
            Log.info($"{MISSING_COLUMN}{column}<b><color=magenta>  we need to add by fly.</color></b>");
    }

    /// <summary>A piece has entered such a column all the same.</summary>
    public void showColorByFly(int column, GemColors color)
    {
        // Comes from getGemFallingAtColumn, when the column is still without a choice and a random
        // colour has been drawn.
        if (settings.isLogEnabled)
            Log.info($"{MISSING_COLUMN}{column}<b><color=magenta>  we need to add by fly. Color became </color></b>{color}");
    }

    /// <summary>The player's luck.</summary>
    public void showBonusesDataLog(GFF_RTBA_BonusData bonus, GFF_RTBA_EventsData player)
    {
        // countMovesAndTargetsResults calls this right after the bonuses are counted, so the parts
        // shown are those that shape the coming refill.
        if (settings.isLogEnabled)
            write($"{chocolate("Algorithm bonus percents is")} {bonus.fullBonus}    {chocolate("consist of loose bonus")} {bonus.looseBonus}    "
                + $"{chocolate("additional moves bonus")} {bonus.movesBonus}    {chocolate("date to enter level bonus")} {bonus.dateBonus}    "
                + $"{chocolate("win penalty")} {bonus.winPenalty}\n{chocolate("booster penalty")} {bonus.boostersPenalty_LogsOnly}    "
                + $"{chocolate("isPlayerPurchasing")} {player.isPlayerPurchasing}    "
                + $"{chocolate("playTryesAfterBuyForRealMoney")} {player.playTriesWithoutPenaltiesAfterBuyForRealMoney}    "
                + $"{chocolate("isLevelStartedWithPreGameBoosters")} {bonus.isLevelStartedWithPreGameBoosters}    "
                + $"{chocolate("booster as coins is")} {bonus.boostersAsCoins_LogsOnly}");
    }

    /// <summary>
    /// Relies on showFieldData for the log check.
    /// </summary>
    private void showFieldValuesAfterMoveLog(GFF_FieldWorthData data)
    {
        var full = data.fullFieldWorth;
        // Evaluated only when the text below is joined; an empty tally adds nothing.
        var planted = _logsCombinations.Select(static entry =>
            $"{shortNameOf(entry.Key)} {brown("count is")} {entry.Value.count}   x   {brown("pattern Worth")} {entry.Value.worth}"
            + $"   =   {entry.Value.worth * entry.Value.count}\n");
        // The present worth is taken as full minus lack, because planting lowers the lack but
        // leaves currentFieldWorth as first counted. With a full worth of 100, a lack of 40 and a
        // planted move worth 10, the lack is 30 and the line shows 70. The autofill threshold is a
        // percentage of the full worth: 200 at 30 percent gives 60. It is printed for comparison,
        // while makeDecisionForMove takes the decision.
        write($"{brown("At the end")}   Full field worth {full}     free worth {data.lackOfWorth}   curr field worth {full - data.lackOfWorth}\n"
            + $"curr field worth with bonuses {full - data.lackOfWorthIncludeReadyBonuses}    if curr field worth less than "
            + $"{full / 100 * settings.rtba.algorithm.emptyPercentForAutofill}  autofill must start\n{string.Concat(planted)}");
        writeGap();
    }

    /// <summary>Sets off what follows.</summary>
    private static void writeGap()
    {
        // These lines go out without the prefix, so that they stay blank.
        Log.info("\n");
        Log.info("\n");
    }

    /// <summary>
    /// Does not check whether the log is on; a new caller has to do so first.
    /// </summary>
    private static void write(string text) => Log.info(PREFIX + text);

    private static string brown(string text) => $"<b><color=brown>{text}</color></b>";

    private static string green(string text) => $"<b><color=#003300>{text}</color></b>";

    private static string chocolate(string text) => $"<b><color=chocolate>{text}</color></b>";

    private static string textOf(GridPosition position) => $"({position.x}, {position.y})";

    private static string pointsOf(IEnumerable<GridPosition> positions) =>
        string.Concat(positions.Select(static position => $"   {brown("point is")} {textOf(position)}"));

    /// <summary>
    /// A kind not listed gives an empty text, so in a list of choices it leaves just its two
    /// spaces.
    /// </summary>
    private static string shortNameOf(BonusTypes type) => type switch
    {
        BonusTypes.SIMPLE => "M3",
        BonusTypes.ROCKET_V => "M4_RV",
        BonusTypes.ROCKET_H => "M4_RH",
        BonusTypes.GLIDER => "M4_J",
        BonusTypes.BOMB => "M5_B",
        BonusTypes.RAINBOW => "M5_RB",
        _ => "",
    };
}
