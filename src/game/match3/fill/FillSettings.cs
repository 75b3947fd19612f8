using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;

namespace Velmora.Game.Match3.Fill;

/// <summary>By which numbers new pieces are chosen, and what is known of the player.</summary>
public sealed class FillSettings
{
    /// <summary>The stored setting that has levels begin with the refill's log.</summary>
    public const string LOG_SETTING = "AlgorithmLogsEnabled";

    public RtbaConfig rtba = new();
    public ICombinationWeights combinationWeights = new CombinationWeights();
    public IFieldModifiersWorthDataProvider modifiersWorth = new FieldModifiersWorth();

    /// <summary>Whose luck the budget follows; without a player it stays even.</summary>
    public IBudgetPlayer? player;

    /// <summary>Whether the refill explains itself in the log.</summary>
    public bool isLogEnabled;

    /// <summary>Where each level leaves a table of what the refill has counted; nowhere without a folder.</summary>
    public string? measurementsFolder;

    /// <summary>Whether levels begin with that log.</summary>
    private static bool areRTBALogsEnabled => isOn(LOG_SETTING);

    /// <summary>The settings of the running game, as they are now.</summary>
    public static FillSettings create(IConfigProvider configs, IBudgetPlayer player) => new()
    {
        rtba = configs.getConfig<RtbaConfig>(),
        combinationWeights = Resources.load<CombinationWeights>("Data/Fill/CombinationWeights") ?? new CombinationWeights(),
        modifiersWorth = Resources.load<FieldModifiersWorth>("Data/Fill/FieldModifiersWorth") ?? new FieldModifiersWorth(),
        player = player,
        isLogEnabled = areRTBALogsEnabled,
        measurementsFolder = isOn("AlgorithmCSVEnabled") ? World.current.options.cacheFolder : null,
    };

    /// <param name="generalGoalCompletion">Instead of the configured curve.</param>
    public GFF_AlgorithmDataVO getAlgorithmData(List<RtbaConfig.GeneralGoalCompletion>? generalGoalCompletion = null) => new()
    {
        minCostOfTheCell_Cs = rtba.algorithm.minCell,
        maxCostOfTheCell_Cm = rtba.algorithm.maxCell,
        possible_match3Worth = rtba.possibleCombinations.m3,
        possible_rocketHWorth = rtba.possibleCombinations.rocketH,
        possible_rocketVWorth = rtba.possibleCombinations.rocketV,
        possible_gliderWorth = rtba.possibleCombinations.glider,
        possible_bombWorth = rtba.possibleCombinations.bomb,
        possible_rainbowWorth = rtba.possibleCombinations.rainbow,
        ready_rocketHWorth = rtba.readyCombinations.rocketH,
        ready_rocketVWorth = rtba.readyCombinations.rocketV,
        ready_gliderWorth = rtba.readyCombinations.glider,
        ready_bombWorth = rtba.readyCombinations.bomb,
        ready_rainbowWorth = rtba.readyCombinations.rainbow,
        percentsToStartAutofill = rtba.algorithm.emptyPercentForAutofill,
        m_Coef = rtba.algorithm.M,
        enableDisableLogsFlag = areRTBALogsEnabled,
        rtbaEnable = player?.isRtbaEnabled ?? true,
        generalGoalCompletion = generalGoalCompletion ?? rtba.generalGoalCompletion,
    };

    private static bool isOn(string setting) => bool.TryParse(World.current.settings.getText(setting), out var isOn) && isOn;
}
