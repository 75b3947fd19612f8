using Velmora.Game.Match3.Boosters;
using Velmora.Game.Rooms.Scene.Data;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// Compares what synchronisation cares about. Some parts are only looked at from the first record's side: what only the
/// second one has there makes no difference.
/// </summary>
public sealed class PlayerDataComparer : IPlayerDataComparer
{
    public bool compare(PlayerData? playerData1, PlayerData? playerData2)
    {
        if (playerData1?.withoutLevel() is not { } a || playerData2?.withoutLevel() is not { } b)
            return false;
        return a.name == b.name && a.avatarId == b.avatarId
            && a.currentLevel == b.currentLevel && a.specialLevel == b.specialLevel
            && a.levelToStartIncrease == b.levelToStartIncrease && a.levelsIncreaseVal == b.levelsIncreaseVal
            && a.installerPackage == b.installerPackage
            && haveSameWallet(a, b) && haveSameBoosters(a, b) && haveSameFeatures(a, b) && haveSameRooms(a.rooms, b.rooms);
    }

    private static bool haveSameWallet(PlayerData a, PlayerData b) =>
        same(a.currencies, b.currencies, (x, y) => x.coins == y.coins && x.crystals == y.crystals && x.tickets == y.tickets
            && x.bonusCredits == y.bonusCredits && x.animationCredits == y.animationCredits)
        && same(a.livesData, b.livesData, (x, y) =>
            x.lives == y.lives && x.unlimitedModeEndTimeStamp == y.unlimitedModeEndTimeStamp)
        // Notes and claims outlive any change of the progress, so that no choice hangs on them.
        && same(a.payments, b.payments, (x, y) => x.promised.SequenceEqual(y.promised))
        && same(a.piggyBankData, b.piggyBankData, (x, y) => x.currency == y.currency)
        && same(a.currencyMultiplierData, b.currencyMultiplierData, (x, y) =>
            holds(y.timerEndTs, x.timerEndTs) && holds(y.enabled, x.enabled));

    private static bool haveSameBoosters(PlayerData a, PlayerData b) =>
        a.unlimitedRocketTimestamp == b.unlimitedRocketTimestamp && a.unlimitedGliderTimestamp == b.unlimitedGliderTimestamp
        && a.unlimitedBombTimestamp == b.unlimitedBombTimestamp && a.unlimitedRainbowTimestamp == b.unlimitedRainbowTimestamp
        && same(a.preGameBoosters, b.preGameBoosters, haveSameCounts)
        && same(a.inGameBoosters, b.inGameBoosters, haveSameCounts);

    private static bool haveSameCounts<T>(PlayerBaseBoosters<T> a, PlayerBaseBoosters<T> b) where T : PlayerBaseBooster, new() =>
        haveSameCounts(a._freeBoosters, b._freeBoosters) && haveSameCounts(a._paidBoosters, b._paidBoosters);

    private static bool haveSameCounts<T>(List<T> a, List<T> b) where T : PlayerBaseBooster =>
        a.Count == b.Count && a.Count >= BOOSTER_TYPES
        && a.Take(BOOSTER_TYPES).Zip(b).All(pair => pair.First.count == pair.Second.count && pair.First.type == pair.Second.type);

    private static bool haveSameFeatures(PlayerData a, PlayerData b) =>
        same(a.rateUsData, b.rateUsData) && same(a.clubQuestData, b.clubQuestData)
        && same(a.clubChallengeData, b.clubChallengeData) && same(a.designersCup, b.designersCup)
        && same(a.kittyRiseSaveData, b.kittyRiseSaveData) && same(a.birdieBountyData, b.birdieBountyData)
        && same(a.starsEventData, b.starsEventData) && same(a.eventsData, b.eventsData)
        && same(a.settings, b.settings, (x, y) => x.music == y.music && x.sfx == y.sfx)
        && same(a.bonusAvailableData, b.bonusAvailableData, (x, y) => x.lastCheckFCD == y.lastCheckFCD)
        && same(a.offers, b.offers, (x, y) => x.fcd == y.fcd)
        && same(a.termsAndConditions, b.termsAndConditions, (x, y) => x.accepted == y.accepted)
        && same(a.leaderboardData, b.leaderboardData, (x, y) => x.leaderboardId == y.leaderboardId
            && x.leaderboardPosition == y.leaderboardPosition && holds(y.leaderboardLevels, x.leaderboardLevels));

    private static bool haveSameRooms(RoomsSave? a, RoomsSave? b) => same(a, b, (x, y) =>
        x.currentRoomId == y.currentRoomId && x.rooms.Count == y.rooms.Count
        && x.rooms.All(room => y.rooms.TryGetValue(room.Key, out var other) && isSameRoom(room.Value, other)));

    private static bool isSameRoom(RoomSave a, RoomSave b) =>
        a.isFullyOpen == b.isFullyOpen && a.dialogsShown == b.dialogsShown && a.inProgress == b.inProgress
        && holds(b.openItems ?? [], a.openItems ?? [])
        && a.boughtItems.Count == b.boughtItems.Count
        && a.boughtItems.Zip(b.boughtItems).All(pair => pair.First.id == pair.Second.id
            && pair.First.price == pair.Second.price && pair.First.variant == pair.Second.variant);

    private static bool holds<K, V>(Dictionary<K, V> all, Dictionary<K, V> some) where K : notnull =>
        some.All(entry => all.TryGetValue(entry.Key, out var value) && Equals(value, entry.Value));

    // Stored progress can hold null in place of a part.
    private static bool same<T>(T? a, T? b) where T : class, IEquatable<T> => same(a, b, (x, y) => x.Equals(y));

    private static bool same<T>(T? a, T? b, Func<T, T, bool> compareParts) where T : class =>
        a == null || b == null ? a == b : compareParts(a, b);
}
