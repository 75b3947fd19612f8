/*
 * Takes stock of the player's lives, currencies and boosters in one go. ofPlayer asks the
 * session's services and ReportedGame for the numbers, and the result is a copy that later
 * spending doesn't touch.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Tracking.State;

/// <summary>What the player owned when an attempt began.</summary>
public sealed class LevelInventory
{
    /// <summary>The crystals.</summary>
    public int gems;

    public int coins;
    public int animationCredits;
    public int tickets;
    public int bonusCredits;
    public int lives;
    public Dictionary<PreGameBoosterTypes, int> preGameBoosters = [];
    public Dictionary<InGameBoosterTypes, int> inGameBoosters = [];

    /// <summary>
    /// A missing lives manager or player counts as 0 and is no error. Both dictionaries get a key
    /// for each booster type, also for those the player has none of. Two enum names with the same
    /// number would make ToDictionary throw on the repeated key.
    /// </summary>
    public static LevelInventory ofPlayer()
    {
        var player = GameSession.findService<IPlayerPersistenceManager>()?.player;
        return new LevelInventory
        {
            lives = GameSession.findService<ILivesManager>()?.getLives() ?? 0,
            gems = ReportedGame.balanceOf(CurrencyTypes.CRYSTALS),
            coins = ReportedGame.balanceOf(CurrencyTypes.COINS),
            animationCredits = ReportedGame.balanceOf(CurrencyTypes.ANIMATION_CREDITS),
            tickets = ReportedGame.balanceOf(CurrencyTypes.TICKETS),
            bonusCredits = ReportedGame.balanceOf(CurrencyTypes.BONUS_CREDITS),
            preGameBoosters = Enum.GetValues<PreGameBoosterTypes>()
                .ToDictionary(static type => type, type => player?.preGameBoosters.getOverallCountByType(type) ?? 0),
            inGameBoosters = Enum.GetValues<InGameBoosterTypes>()
                .ToDictionary(static type => type, type => player?.inGameBoosters.getOverallCountByType(type) ?? 0),
        };
    }
}
