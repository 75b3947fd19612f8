using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Budget;

namespace Velmora.Game.Match3.Fill;

/// <summary>By which numbers new pieces are chosen, and what is known of the player.</summary>
public sealed class FillSettings
{
    public RtbaConfig rtba = new();
    public CombinationWeights combinationWeights = new();
    public FieldModifiersWorth modifiersWorth = new();

    /// <summary>Whose luck the budget follows; without a player it stays even.</summary>
    public IBudgetPlayer? player;

    /// <summary>Whether the refill explains itself in the log.</summary>
    public bool isLogEnabled;

    /// <summary>Where each level leaves a table of what the refill has counted; nowhere without a folder.</summary>
    public string? measurementsFolder;

    /// <summary>The settings of the running game, as they are now.</summary>
    public static FillSettings create(IConfigProvider configs, IBudgetPlayer player) => new()
    {
        rtba = configs.getConfig<RtbaConfig>(),
        combinationWeights = Resources.load<CombinationWeights>("Data/Fill/CombinationWeights") ?? new CombinationWeights(),
        modifiersWorth = Resources.load<FieldModifiersWorth>("Data/Fill/FieldModifiersWorth") ?? new FieldModifiersWorth(),
        player = player,
        isLogEnabled = isOn("AlgorithmLogsEnabled"),
        measurementsFolder = isOn("AlgorithmCSVEnabled") ? World.current.options.cacheFolder : null,
    };

    private static bool isOn(string setting) => bool.TryParse(World.current.settings.getText(setting), out var isOn) && isOn;
}
