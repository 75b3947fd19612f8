using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>Keeps the player's wins, losses and purchases up to date, in memory and in the file.</summary>
public sealed class RTBA_EventsRecorder
{
    private const int PRESET_TRIES = 20;

    private readonly IBudgetPlayer _player;
    private readonly int _levelToEnable;

    public RTBA_EventsRecorder(IBudgetPlayer player, int levelToEnable)
    {
        _player = player;
        _levelToEnable = levelToEnable;
        var now = player.now.Ticks;
        if (player.history.load() is { } stored)
        {
            data = stored;
            data.differenceBetweenLevelsStart = now - data.dateOfCurrLevelStart;
        }
        data.dateOfCurrLevelStart = now;
    }

    public GFF_RTBA_EventsData data { get; } = new();

    public void onStartLevel(int levelID)
    {
        if (levelID == data.currLevelId)
        {
            data.winsInARow = 0;
        }
        else
        {
            data.currLevelId = levelID;
            data.looseInARow = 0;
            data.currLevelCoinsSpent = 0;
        }
        data.additionalMovesBuyedOnLevel = 0;
        // The file has only just been read.
        write();
    }

    /// <summary>The first win after losses starts no streak.</summary>
    public void onLevelTargetsComplete()
    {
        data.winsInARow = data.looseInARow >= 1 ? 0 : data.winsInARow + 1;
        data.looseInARow = 0;
        removeOneMorePlayerTry();
    }

    /// <summary>The first loss after wins starts no streak.</summary>
    public void onLevelLost()
    {
        data.looseInARow = data.winsInARow >= 1 ? 0 : data.looseInARow + 1;
        data.winsInARow = 0;
        save();
    }

    public void onMovesBuyed(int price)
    {
        data.additionalMovesBuyedOnLevel++;
        data.currLevelCoinsSpent += price;
        save();
    }

    public void onInGameBoosterBuyed(int price) => addSpent(price);

    /// <summary>Counts the prices of the boosters that are chosen for the level.</summary>
    public void checkPreGameBoosters(PlayerPreGameBoosters boosters) =>
        addSpent(Enum.GetValues<PreGameBoosterTypes>().Where(type => boosters.isEnabled((int)type)).Sum(type => boosters.getPriceByType((int)type)));

    /// <summary>For testers: the player has just paid, or has never paid.</summary>
    public void presetPurchase(bool hasJustPurchased)
    {
        data.isPlayerPurchasing = hasJustPurchased;
        data.playTriesWithoutPenaltiesAfterBuyForRealMoney = hasJustPurchased ? PRESET_TRIES : -1;
        write();
    }

    public void removeOneMorePlayerTry()
    {
        takePurchase();
        data.playTriesWithoutPenaltiesAfterBuyForRealMoney--;
        write();
    }

    private void addSpent(int price)
    {
        data.currLevelCoinsSpent += price;
        save();
    }

    private void save()
    {
        takePurchase();
        write();
    }

    private void write()
    {
        if (_player.currentLevel < _levelToEnable)
            data.winsInARow = data.looseInARow = data.additionalMovesBuyedOnLevel = 0;
        _player.history.save(data);
    }

    /// <summary>A purchase during the level goes straight to the file.</summary>
    private void takePurchase()
    {
        if (_player.history.load() is not { } stored || stored.dateOfLastInAppPurchase <= data.dateOfLastInAppPurchase)
            return;
        data.isPlayerPurchasing = stored.isPlayerPurchasing;
        data.dateOfLastInAppPurchase = stored.dateOfLastInAppPurchase;
        data.playTriesWithoutPenaltiesAfterBuyForRealMoney = stored.playTriesWithoutPenaltiesAfterBuyForRealMoney;
    }
}
