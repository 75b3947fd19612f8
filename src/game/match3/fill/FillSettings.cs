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

    /// <summary>The settings of the running game, as they are now.</summary>
    public static FillSettings create(IConfigProvider configs, IBudgetPlayer player) => new()
    {
        rtba = configs.getConfig<RtbaConfig>(),
        combinationWeights = Resources.load<CombinationWeights>("Data/Fill/CombinationWeights") ?? new CombinationWeights(),
        modifiersWorth = Resources.load<FieldModifiersWorth>("Data/Fill/FieldModifiersWorth") ?? new FieldModifiersWorth(),
        player = player,
    };
}
