using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Xunit;

namespace Velmora.Tests.Game.Content.Configs;

/// <summary>The configurations that ship with the game, checked as the game would trip over them.</summary>
public sealed class BuiltInConfigsTests : IDisposable
{
    private const int NO_REWARD = 0;

    private readonly TestGame _game = new();
    private readonly EmbeddedConfigProvider _configs = new();

    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_game.errors);
    }

    [Fact]
    public void allAreThereUnderTheirOwnNames()
    {
        Assert.Equal(ConfigNames.builtIn, _configs.getConfigList().Select(config => config.name));
        Assert.All(_configs.getConfigList(), config => Assert.True(config.version > 0));
        Assert.Equal(_configs.getConfigList().Count(), _configs.getConfigList().Select(config => config.GetType()).Distinct().Count());
    }

    [Fact]
    public void noKeyIsMisspelt()
    {
        foreach (var name in ConfigNames.builtIn)
        {
            var written = JsonMapper.parse(JsonMapper.write(_configs.getConfigList().First(config => config.name == name)));
            var source = JsonMapper.parse(BuiltInContent.readText("Data/Configs/" + name)!);
            foreach (var value in ((JContainer)source).DescendantsAndSelf().OfType<JProperty>())
                Assert.True(exists(written, value.Path), $"{name} has no use for {value.Path}");
        }

        static bool exists(JToken json, string path)
        {
            // The first point of the curve is made by the record itself, so those of the file lie one further.
            if (path.StartsWith("generalGoalCompletion["))
                return true;
            return json.SelectToken(path) != null;
        }
    }

    [Fact]
    public void everythingThatIsSoldHasAPriceAndAContent()
    {
        var economy = _configs.getConfig<EconomyConfig>();
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
            Assert.True(economy.getLevelBooster(type) is { amount: > 0, price: > 0 });
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
            Assert.True(economy.getPreLevelBooster(type) is { amount: > 0, price: > 0 });
        var lastPrice = 0;
        for (var type = EndGameBoosterTypes.MOVES; type < EndGameBoosterTypes.COUNT; type++)
        {
            var pack = economy.getEndLevelBooster(type);
            Assert.True(pack.moves > 0 && pack.crystals > lastPrice);
            lastPrice = pack.crystals;
        }
        for (var box = RoomItemSubType.BOX_1; box <= RoomItemSubType.BOX_20; box++)
            Assert.True(economy.getPriceForBox(box) is { type: CurrencyTypes.COINS, value: > 0 });
        for (var item = VariativeItemPrice.ITEM_1; item <= VariativeItemPrice.ITEM_20; item++)
            Assert.True(economy.getVariativeItemPrice(item).value > 0);
        Assert.True(economy.getLevelCoinsReward(LevelComplexity.EASY) < economy.getLevelCoinsReward(LevelComplexity.HARD));
    }

    [Fact]
    public void everyRewardThatIsNamedExists()
    {
        var rewards = _configs.getConfig<RewardsConfig>();
        var economy = _configs.getConfig<EconomyConfig>();
        int[] named =
        [
            economy.social.facebookLogInReward,
            .. economy.rooms.favoriteItem.rewardIds,
            .. economy.rooms.animatedItemRewards.Values,
            .. ConfigNames.builtIn.Select(static name => (JContainer)JsonMapper.parse(BuiltInContent.readText("Data/Configs/" + name)!))
                .SelectMany(static config => config.Descendants()).OfType<JProperty>()
                .Where(static one => one.Name.EndsWith("ewardId")).Select(static one => (int)one.Value),
        ];
        Assert.All(named.Except([NO_REWARD]), id => Assert.NotNull(rewards.getReward(id)));
        Assert.Equal(rewards.rewards.Count, rewards.rewards.Select(reward => reward.id).Distinct().Count());
    }

    [Fact]
    public void everyTextIsThereInEveryLanguage()
    {
        var texts = _configs.getConfig<LocalizationConfig>();
        foreach (var (key, byLanguage) in texts.strings)
        {
            Assert.DoesNotContain('.', key);
            foreach (var language in SupportedLanguages.list)
                Assert.False(string.IsNullOrWhiteSpace(byLanguage?.GetValueOrDefault((int)language)), $"{key} lacks {language}");
        }
        foreach (var room in _configs.getConfig<RoomsConfig>().rooms)
            foreach (var key in new[]
            {
                room.header, room.description,
                room.characters.left.dialog, room.characters.left.dialog2, room.characters.right.dialog, room.characters.right.dialog2,
            })
                Assert.True(texts.hasString(key), key);
        foreach (var step in _configs.getConfig<TutorialConfig>().tutorial.Values.SelectMany(steps => steps))
            Assert.True(texts.hasString(step!.popup!.text));
    }

    [Fact]
    public void aLevelIsOfOneKindAtMost()
    {
        var levels = _configs.getConfig<LevelsConfig>();
        Assert.DoesNotContain(Enumerable.Range(1, levels.maxLevel), levels.isSpecialLevel);
        Assert.DoesNotContain(Enumerable.Range(1, levels.maxLevel), id =>
            _configs.getConfig<OneShotLevelsConfig>().isOneShotLevel(new LevelID(id, 1))
            && _configs.getConfig<BonusLevelsConfig>().isBonusLevel(new LevelID(id, 1)));
        Assert.NotEqual(0, _configs.getConfig<RoomsConfig>().getFirstRoomId());
    }
}
