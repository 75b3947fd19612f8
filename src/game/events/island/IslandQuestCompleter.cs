using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Events.Island;

/// <summary>Ends a quest on the server, and pays what that hands over: once, whatever is lost or killed when.</summary>
public sealed class IslandQuestCompleter
{
    public const string NOTES = "islandQuest/";

    [InjectFromServiceLocator] private readonly IRewardClaims _claims = null!;
    [InjectFromServiceLocator] private readonly IRewardManager _rewardManager = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IslandQuestDataHolder _holder = null!;

    /// <summary>Whatever the reply says, the quest isn't held after it. A late one leaves what has been learnt since.</summary>
    public async Task<CompleteIslandQuestEventCommand.Response> complete()
    {
        var questId = _holder.getData().id;
        var reply = await _claims.claim(new CompleteIslandQuestEventCommand(_deviceIdentifierProvider.getDeviceId()), NOTES + questId);
        if (_holder.getData().id == questId)
        {
            _holder.setData(IslandQuestData.Empty);
            _holder.resetPreviousData();
        }
        return reply;
    }

    [OnFieldsInjected]
    private void onInitialized() =>
        _claims.payFromReply<CompleteIslandQuestEventCommand.Response>(CompleteIslandQuestEventCommand.name, reply =>
        {
            if (!reply.data.isNothing())
                _rewardManager.applyReward(reply.data.asRewardItem(), RewardTypes.ISLAND_QUEST);
        });
}
