using Velmora.Game.Account.Progress;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Tools.Life;

/// <summary>What a player has at one moment, as far as it is counted. What belongs to them by name is in <see cref="Belongings"/>.</summary>
public readonly record struct Holdings
{
    private static readonly InGameBoosterTypes[] _inGame = Enum.GetValues<InGameBoosterTypes>();
    private static readonly PreGameBoosterTypes[] _preGame = Enum.GetValues<PreGameBoosterTypes>();

    public Holdings(PlayerData player, int moves)
    {
        (lives, this.moves) = (player.livesData.lives, moves);
        var wallet = player.currencies;
        (coins, crystals, tickets, bonusCredits, animationCredits) = (wallet.coins, wallet.crystals, wallet.tickets, wallet.bonusCredits, wallet.animationCredits);
        level = player.currentLevel;
        foreach (var type in _inGame)
            boosters += player.inGameBoosters.getOverallCountByType((int)type);
        foreach (var type in _preGame)
            boosters += player.preGameBoosters.getOverallCountByType((int)type);
        foreach (var room in player.rooms.rooms.Values)
            furniture += (room.openItems?.Count ?? 0) + room.boughtItems.Count + room.specialItemsWon.Count + (room.isFullyOpen ? 1 : 0);
        notes = player.payments.paid.Count;
        promises = player.payments.promised.Count;
        ladder = player.levelRewardsHistory.Count;
    }

    /// <summary>Whether it is the same, but for what comes and goes by itself.</summary>
    public bool equals(Holdings other) => this with { lives = 0, moves = 0 } == other with { lives = 0, moves = 0 };

    /// <summary>Whether no thing with a name has come or gone since.</summary>
    public bool hasSameThings(Holdings other) => (furniture, notes, ladder) == (other.furniture, other.notes, other.ladder);

    /// <summary>Whether some of several crystals have been paid: each bonus of a win brings its own.</summary>
    public bool liesOnWay(Holdings before, Holdings after) => crystals > before.crystals && crystals < after.crystals && (this with { crystals = before.crystals }).equals(before);

    /// <summary>Whether boosters that were chosen for the level under way have come back, as they do when the game ends before its first move.</summary>
    public bool hasBoostersBack(Holdings before) =>
        before.moves > 0 && boosters > before.boosters && boosters <= before.boosters + _preGame.Length && (this with { boosters = before.boosters }).equals(before);

    public int level { get; }

    public int coins { get; }

    public int crystals { get; private init; }

    public int tickets { get; }

    public int bonusCredits { get; }

    public int animationCredits { get; }

    public int boosters { get; private init; }

    public int furniture { get; }

    public int notes { get; }

    public int promises { get; }

    public int ladder { get; }

    public int lives { get; private init; }

    /// <summary>The moves of the level under way.</summary>
    public int moves { get; private init; }

    public int this[CurrencyTypes currency] => currency switch
    {
        CurrencyTypes.COINS => coins,
        CurrencyTypes.CRYSTALS => crystals,
        CurrencyTypes.TICKETS => tickets,
        CurrencyTypes.BONUS_CREDITS => bonusCredits,
        _ => animationCredits,
    };
}
