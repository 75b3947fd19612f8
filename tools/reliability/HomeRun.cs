using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Localization;
using Velmora.Game.Economy;

namespace Velmora.Tools.Reliability;

/// <summary>Furnishes a new player's home, in one go or with a quit after every step, and says what they have in the end.</summary>
public sealed class HomeRun(IReadOnlyList<int> roomIds)
{
    private const int SAVINGS = 100_000;

    private int _crystalsWon;
    private string? _outcome;

    /// <summary>How often the game was started.</summary>
    public int starts { get; private set; }

    /// <summary>Told of each click before it is made.</summary>
    public Action<GameDriver, string>? onClick { get; init; }

    /// <summary>Whether the player reads each line to its end.</summary>
    public bool isPatient { get; init; }

    public SystemLanguage language { get; init; } = SystemLanguage.English;

    private static PlayerData player => HomeMaker.get<IPlayerPersistenceManager>().player;

    /// <summary>The name, and what stands in each room.</summary>
    private static string home =>
        player.name + string.Concat(player.rooms.rooms.Values.Where(static room => room.isOpenedFirstTime || room.inProgress)
            .OrderBy(static room => room.roomId).Select(static room =>
                $"\nroom {room.roomId}{(room.isFullyOpen ? " furnished" : "")}, {room.favoriteItems} favourites, {room.specialItemsWon.Count} keepsakes: "
                + string.Join(' ', (room.openItems ?? []).OrderBy(static item => item.Key)
                    .Select(static item => $"{item.Key}={item.Value}"))));

    /// <summary>The home and the purse, without what the luck of a level has added to it.</summary>
    public string play(bool quitsAfterEachStep)
    {
        var folder = Directory.CreateTempSubdirectory("velmora-home").FullName;
        try
        {
            while (_outcome == null)
                GameDriver.play(game => visit(game, quitsAfterEachStep),
                    new WorldOptions { dataFolder = folder, cacheFolder = Path.Combine(folder, "cache") }, longest: 20000);
            return _outcome;
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    private async Task visit(GameDriver game, bool quitsAfterOneStep)
    {
        var maker = new HomeMaker(game) { isPatient = isPatient, beforeClick = () => game.seconds(isPatient ? 0.6f : 0) };
        maker.clicking += name => onClick?.Invoke(game, name);
        await maker.comeHome();
        var purse = HomeMaker.get<ICurrencyManager>();
        if (starts++ == 0)
        {
            purse.add(CurrencyTypes.COINS, SAVINGS);
            HomeMaker.get<ILanguageSettings>().setLanguage(language);
            HomeMaker.get<ILocalizationManager>().onLanguageChanged(language);
        }
        var found = home;
        await maker.furnish(() => maker.isDone(roomIds) || quitsAfterOneStep && !maker.isInMidStep && home != found, roomIds);
        _crystalsWon += maker.crystalsWon;
        if (maker.isDone(roomIds))
            _outcome = $"{home}\n{purse.getCurrency(CurrencyTypes.COINS)} coins, {purse.getCurrency(CurrencyTypes.CRYSTALS) - _crystalsWon} crystals, "
                + $"{purse.getCurrency(CurrencyTypes.ANIMATION_CREDITS)} credits, level {player.currentLevel}";
        // The quit may come while a request is on its way.
        game.expectError("faced disconnect while sending");
    }
}
