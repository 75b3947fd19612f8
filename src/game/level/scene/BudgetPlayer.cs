using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Fill.Budget;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Level.Scene;

/// <summary>The player of the running game.</summary>
public sealed class BudgetPlayer(IPlayerPersistenceManager progress, IConfigProvider configs) : IBudgetPlayer
{
    public bool isRtbaEnabled => progress.player.settings.rtba;

    public int currentLevel => progress.player.currentLevel;

    public DateTime now => World.current.clock.localNow.DateTime;

    public bool hasPreGameBooster =>
        progress.player.preGameBoosters._freeBoosters.Exists(booster => booster.isEnabled)
        || progress.player.preGameBoosters._paidBoosters.Exists(booster => booster.isEnabled);

    public float boostersAsCoins
    {
        get
        {
            var economy = configs.getConfig<EconomyConfig>();
            var coins = 0f;
            for (var type = 0; type < BOOSTER_TYPES; type++)
            {
                var before = economy.getPreLevelBooster((PreGameBoosterTypes)type);
                var during = economy.getLevelBooster((InGameBoosterTypes)type);
                coins += worth(before.crystals, before.amount, progress.player.preGameBoosters.getCount(type, true));
                coins += worth(during.crystals, during.amount, progress.player.inGameBoosters.getCount(type, true));
            }
            return coins;
        }
    }

    public RTBA_HistoryFile history { get; } = new(World.current.options.dataFolder);

    private static float worth(float price, int amount, int count) => amount == 0 ? 0 : price / amount * count;
}
