using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Generator;

namespace Velmora.Check;

/// <summary>Holds that whatever is sold for money has a name, a price, a reward and a picture.</summary>
public static class ProductCheck
{
    public static IEnumerable<string> run(IConfigProvider configs)
    {
        (string file, string id, int? rewardId, string? graphics)[] products =
        [
            .. configs.getConfig<ShopConfig>().items.Select(
                static item => ("shop", item.storePurchaseId, (int?)item.rewardId, item.graphics)),
            .. configs.getConfig<OffersConfig>().offersPool.Select(
                static offer => ("offers", offer.storePurchaseId, (int?)offer.rewardId, offer.graphics)),
            .. configs.getConfig<GeneratorConfig>().generators.Select(
                static pack => ("generator", pack.packName, (int?)pack.rewardId, (string?)null)),
            ("piggyBank", configs.getConfig<PiggyBankConfig>().pack, null, null),
        ];
        var (texts, rewards, prices) =
            (configs.getConfig<LocalizationConfig>(), configs.getConfig<RewardsConfig>(), PracticePrices.load().cents);
        foreach (var (file, id, rewardId, graphics) in products)
        {
            var product = $"Data/Configs/{file}.json: {id} has";
            if (!texts.hasString("product" + id))
                yield return $"{product} no text product{id}";
            if (!prices.ContainsKey(id))
                yield return $"{product} no price in Data/PracticePrices.xml";
            if (rewardId is { } reward && rewards.getReward(reward) == null)
                yield return $"{product} the reward {reward}, which is not in generatedRewards.json";
            if (graphics != null && !File.Exists(Path.Combine(AssetFolder.find().pictures, graphics)))
                yield return $"{product} the picture {graphics}, which the build has not made";
        }
    }
}
