using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Rewards;
using Velmora.Server.Events;

namespace Velmora.Check;

/// <summary>Checks the calendar of the live events against their rules and the rewards.</summary>
public static class CalendarCheck
{
    public static IEnumerable<string> run(string dataFolder)
    {
        var rewards = JsonMapper.read<RewardsConfig>(File.ReadAllText(Path.Combine(dataFolder, "Configs", "generatedRewards.json")));
        return new Calendar(dataFolder) { isReward = id => rewards.getReward(id) != null }.findFaults();
    }
}
