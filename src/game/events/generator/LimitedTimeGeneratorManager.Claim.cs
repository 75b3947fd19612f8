using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Generator.Commands;
using Velmora.Game.Events.Generator.Screens;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Generator;

/// <summary>Claiming. Each claim pays its share of the pack's reward, in the write that closes it.</summary>
public sealed partial class LimitedTimeGeneratorManager
{
    /// <summary>The seconds for which the machine works before its reward is seen.</summary>
    public const float REWARDS_APPEAR_DELAY = 4;

    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;
    [InjectFromServiceLocator] private readonly IRewardManager _rewardManager = null!;
    [InjectFromServiceLocator] private readonly IPromisedRewards _promises = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;

    private Task _claiming = Task.CompletedTask;

    public void claimReward(Action<int>? onSuccess)
    {
        if (_claiming.IsCompleted)
            _stage.playIfFree(() => claimAndShow(onSuccess));
    }

    /// <summary>A claim that takes too long goes on by itself, and is paid without being shown.</summary>
    private async Task claimAndShow(Action<int>? onSuccess)
    {
        var claim = sendClaim();
        _claiming = claim;
        if (await claim.patiently(null) is not { } data)
            return;
        var limit = getLimit(data);
        context.setCurrentPeriod(limit - data.rewardsLeft, limit);
        onSuccess?.Invoke(data.rewardId);
        await _rewardPopup.setHeader("generatorRewardHeader")
            .setRewardType(UniversalRewardRewardType.REWARD_CHEST).setRewardType(RewardTypes.TIME_LIMITED_GENERATOR)
            .setTrigger("").setRewardMultiplier(getShare(data))
            .setPopupTypeToShow(typeof(GeneratorRewardPopup)).setPresentsAppearTiming(REWARDS_APPEAR_DELAY)
            .showAsGift(data.rewardId);
    }

    private async Task<GeneratorDataResponse?> sendClaim()
    {
        var command = new ClaimGeneratorCommand(deviceId);
        var reply = await _claims.claim(command, $"{ClaimGeneratorCommand.name}/{command.commandKey}");
        if (reply.status_code == StatusCode.SUCCESS)
            return reply.data;
        // The countdown may have ended a moment before the server's: the generator must not seem to be gone.
        apply(reply);
        getGenerator();
        return null;
    }

    private void pay(GetGeneratorCommand.Response reply)
    {
        if (reply.data is { } data)
        {
            if (_rewardManager.getRewardById(data.rewardId) is { } whole)
                _rewardManager.applyReward(whole.share(getShare(data)), RewardTypes.TIME_LIMITED_GENERATOR);
            else
                _promises.promise(new Prize(data.rewardId, RewardTypes.TIME_LIMITED_GENERATOR) { share = getShare(data) });
        }
        apply(reply);
        // One that was bought meanwhile takes its turn.
        if (_data == null)
            getGenerator();
    }

    /// <summary>0 for a pack that the configuration no longer has.</summary>
    private int getLimit(GeneratorDataResponse data) => packs.ElementAtOrDefault(data.id - 1)?.rewardsLimit ?? 0;

    private float getShare(GeneratorDataResponse data) => 1f / Math.Max(1, getLimit(data));
}
