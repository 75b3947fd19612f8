using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Framework;
using Velmora.Rooms;
using Velmora.Server.Clubs.Challenge;
using Velmora.Server.Clubs.Quest;
using Velmora.Server.Events;
using Velmora.Server.Events.Birdie;
using Velmora.Server.Events.Cup;
using Velmora.Server.Events.Island;
using Velmora.Server.Events.Kitty;
using Velmora.Server.Events.Rush;
using Velmora.Server.Events.Seahorse;
using Velmora.Server.Events.Stars;
using static Velmora.Game.Account.Levels.FeatureStatusProviderExtentions;

namespace Velmora.Check;

/// <summary>
/// Holds that a prize is worth a third of what its wins have paid, and a first place half, and that a gift which players get at a
/// known level holds no booster that stays locked for long.
/// </summary>
public static class PrizeCheck
{
    /// <summary>Of somebody who likes to play. The slowest win a quarter of them.</summary>
    private const int LEVELS_A_DAY = 12;

    /// <summary>How long somebody takes for one level who plays on.</summary>
    private const int MINUTES_OF_A_LEVEL = 3;

    /// <summary>Levels after which a booster has to be open.</summary>
    private const int SOON = 3;

    /// <summary>The coins that the shop sells at the price of a crystal, and at that of a key.</summary>
    private const double CRYSTAL = 3.8, KEY = 90;

    public static IEnumerable<string> run(IConfigProvider configs, Calendar calendar)
    {
        var coins = LevelCoins.read(configs.getConfig<EconomyConfig>());
        return findGifts(configs, calendar, coins).SelectMany(gift => findFaults(configs, gift, coins.Average()));
    }

    private static IEnumerable<Gift> findGifts(IConfigProvider configs, Calendar calendar, List<int> coins)
    {
        var (unlocks, rewards) = (configs.getConfig<FeatureUnlockConfig>(), configs.getConfig<RewardsConfig>());
        var (boxes, spent) = (configs.getConfig<EconomyConfig>().rooms.boxPrices.prices, 0);
        foreach (var room in new RoomSources(AssetFolder.find()).rooms.OrderBy(static room => room.order))
        {
            spent += room.boxes.Where(static box => !box.holdsKeepsake).Sum(box => boxes.GetValueOrDefault((int)box.price));
            var wins = Enumerable.Range(1, coins.Count).First(wins => coins.Take(wins).Sum() >= spent);
            yield return new Gift($"{room.name} complete", rewards.getReward((int?)room.card["rewardId"] ?? 0), 1 + wins);
        }
        foreach (var item in configs.getConfig<LevelsCompleteConfig>().levels)
            yield return new Gift($"level {item.levelId}", rewards.getReward(item.rewardId), item.levelId + 1);
        foreach (var item in configs.getConfig<OneShotLevelsConfig>().levels)
            yield return new Gift($"level {item.level}", rewards.getReward(item.rewardId), item.level + 1, 1);
        foreach (var rewardId in calendar.readDailyLuck()!.rewardIds)
            yield return new Gift("daily luck", rewards.getReward(rewardId), unlocks.dailySpin + 1);
        var days = calendar.readRounds()!.playHours / 24.0;
        foreach (var rules in EventRules.all)
            if (calendar.readPlan(rules) is { } plan)
            {
                var needs = LiveEvents.findProfile(rules.type)!.needs;
                var opens = Enumerable.Range(1, coins.Count).FirstOrDefault(
                    level => unlocks.isOpen(toGameFeature(rules.type), level) && (needs is not { } other || unlocks.isOpen(other, level)));
                // Nobody wins anything in an event that is switched off. One that was forgotten is named by EventCheck.
                if (opens == 0)
                    continue;
                foreach (var (reward, wins, sofar, isFirst) in findPrizes(rewards, rules, plan, days))
                    yield return new Gift(rules.type.ToString(), reward, opens + sofar / 4, wins, isFirst, rules is BirdieBountyRules);
            }
    }

    /// <summary>Each with the wins that it takes, also counted from the event's beginning.</summary>
    private static IEnumerable<(RewardsConfig.RewardItem? reward, int wins, int sofar, bool isFirst)> findPrizes(
        RewardsConfig rewards, EventRules rules, EventPlan plan, double days)
    {
        var (all, sofar) = ((int)(days * LEVELS_A_DAY), 0);
        switch (rules)
        {
            case StarsRules:
                foreach (var box in plan.read<StarsRules.Plan>().boxes)
                {
                    var wins = Math.Clamp((int)Math.Round(LEVELS_A_DAY * box.daysOfPlay), box.fewestStars, box.mostStars) - sofar;
                    yield return (rewards.getReward(box.rewardId), wins, sofar += wins, false);
                }
                break;
            case KittyRiseRules:
                foreach (var platform in plan.read<KittyRiseRules.Plan>().platforms)
                    yield return (rewards.getReward(platform.rewardId), platform.level, sofar += platform.level, false);
                break;
            case DesignersCupRules:
                foreach (var prize in plan.read<DesignersCupRules.Plan>().topPositions)
                    yield return (rewards.getReward(prize.rewardId), all, all, prize.from == 1);
                break;
            case ClubChallengeRules:
                foreach (var rewardId in plan.read<ClubChallengeRules.Plan>().rewards)
                    yield return (rewards.getReward(rewardId), all, all, rewardId == plan.read<ClubChallengeRules.Plan>().rewards[0]);
                break;
            case StarRushRules:
                var rush = plan.read<StarRushRules.Plan>();
                var stars = Math.Clamp(LEVELS_A_DAY * rush.daysOfPlay, rush.fewestStars, rush.mostStars);
                yield return (rewards.getReward(rush.rewardId), stars, stars, true);
                break;
            case SeahorseRules:
                var race = plan.read<SeahorseRules.Plan>();
                var strokes = Math.Clamp((int)Math.Round(LEVELS_A_DAY * race.daysOfPlay), race.fewestStrokes, race.mostStrokes);
                foreach (var rewardId in race.rewardIds)
                    yield return (rewards.getReward(rewardId), strokes, strokes, rewardId == race.rewardIds[0]);
                break;
            case ClubQuestRules:
                yield return (rewards.getReward(plan.read<ClubQuestRules.Plan>().rewardId), all, all, false);
                break;
            case IslandQuestRules:
                yield return (shareOf(plan), IslandQuestRules.ISLAND, IslandQuestRules.ISLAND, true);
                break;
            case BirdieBountyRules:
                // The bird brings both at the start of each level.
                var levels = plan.read<BirdieBountyRules.Plan>().rewardSeconds / 60 / MINUTES_OF_A_LEVEL;
                yield return (new RewardsConfig.RewardItem { preLevelBooster1 = levels, preLevelBooster2 = levels },
                    BirdieBountyRules.STREAK, BirdieBountyRules.STREAK, false);
                break;
        }
    }

    /// <summary>What somebody gets of an island's treasure when as many others arrive as can be expected.</summary>
    private static RewardsConfig.RewardItem shareOf(EventPlan plan)
    {
        var quest = plan.read<IslandQuestRules.Plan>();
        var arrive = 1 + (plan.heatSize - 1) * Math.Pow(quest.stepChance, IslandQuestRules.ISLAND);
        return new RewardsConfig.RewardItem
        {
            crystals = (int)(quest.treasure / arrive), preLevelBooster1 = quest.rockets, preLevelBooster3 = quest.gliders,
        };
    }

    private static IEnumerable<string> findFaults(IConfigProvider configs, Gift gift, double coinsOfAWin)
    {
        if (gift.reward is not { } reward)
            yield break;
        var name = reward.id == 0
            ? $"Data/Server/Events/{gift.name}.json: the prize"
            : $"Data/Configs/generatedRewards.json: reward {reward.id}, for {gift.name},";
        var boosters = findBoosters(configs, reward).Where(static one => one.amount > 0).ToList();
        foreach (var booster in boosters.Where(booster => !gift.isBroughtOntoField && booster.opens > gift.level + SOON))
            yield return $"{name} can be won at level {gift.level} and holds a {booster.name}, which opens at {booster.opens}";
        var economy = configs.getConfig<EconomyConfig>();
        var minutesOfALife = configs.getConfig<GeneralConfig>().lifeRegenerateInterval / 60.0;
        var minuteOfLives = economy.livesBooster / (LivesManager.MAX_LIVES * minutesOfALife);
        var worth = reward.coins + levelsIn(reward.minutesOfDoubleCoins) * coinsOfAWin + KEY * reward.animationCredits
            + CRYSTAL * (reward.crystals + minuteOfLives * reward.unlimitedLivesfor + boosters.Sum(static one => one.amount * one.crystals));
        var least = gift.wins * coinsOfAWin / (gift.isFirst ? 2 : 3);
        if (worth < least)
            yield return $"{name} is worth {worth:0} coins: {gift.wins} wins should bring {least:0}";
    }

    private static IEnumerable<(string name, int amount, int opens, double crystals)> findBoosters(
        IConfigProvider configs, RewardsConfig.RewardItem reward)
    {
        var (unlocks, economy) = (configs.getConfig<FeatureUnlockConfig>(), configs.getConfig<EconomyConfig>());
        return
        [
            before("rocket", reward.preLevelBooster1 + levelsIn(reward.unlimitedRocket), unlocks.rocket),
            before("bomb", reward.preLevelBooster2 + levelsIn(reward.unlimitedBomb), unlocks.bomb),
            before("doubleGlider", reward.preLevelBooster3 + levelsIn(reward.unlimitedGlider), unlocks.gliders),
            before("rainbow", reward.preLevelBooster4 + levelsIn(reward.unlimitedRainbow), unlocks.rainbow),
            during("hammer", reward.hammer, unlocks.hammer),
            during("dice", reward.dice, unlocks.dice),
            during("train", reward.train, unlocks.train),
            during("firework", reward.firework, unlocks.fireworks),
        ];

        (string, int, int, double) before(string name, int amount, int unlock) =>
            (name, amount, unlock + 1, (double)economy.preLevelBoosters[name].price / economy.preLevelBoosters[name].amount);

        (string, int, int, double) during(string name, int amount, int unlock) =>
            (name, amount, unlock + 1, (double)economy.levelBoosters[name].price / economy.levelBoosters[name].amount);
    }

    /// <summary>What is given for a time helps in as many levels as can be played in it.</summary>
    private static int levelsIn(int minutes) => minutes / MINUTES_OF_A_LEVEL;

    /// <param name="isBroughtOntoField">Whether it needs no booster that the player can choose.</param>
    private sealed record Gift(string name, RewardsConfig.RewardItem? reward, int level, int wins = 0, bool isFirst = false, bool isBroughtOntoField = false);
}
