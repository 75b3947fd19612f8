/*
 * Supplies the quest's own parts of a tester's reset: the command for the server, and the local
 * state and payment notes to drop.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Island;

/// <summary>Lets a tester begin the quest again.</summary>
public sealed class IslandQuestEventReseter : EventReseter
{
    [InjectFromServiceLocator] private readonly IIslandQuestDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IRewardPayer _payer = null!;

    public Task reset() => resetAsync();

    protected override BaseServerCommand createCommand(string deviceId) => new ResetIslandQuestEventCommand(deviceId);

    protected override void forget()
    {
        _dataSetter.setData(IslandQuestData.Empty);
        // IslandQuestCompleter files a claim under this prefix followed by the quest id, as in
        // islandQuest/12, so no single quest is named here.
        _payer.forget(IslandQuestCompleter.NOTES);
    }
}
