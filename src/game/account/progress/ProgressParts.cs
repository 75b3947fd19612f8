/*
 * Maps the stored key of each serialized, writable PlayerData member to its Merging, by joining
 * Newtonsoft's contract for that class with the handwritten lists below. The table is filled by
 * findAll in a static initializer; of() looks keys up in it, and listAmounts uses of() to pick the
 * parts whose integers it collects. A member that is in no list makes the initializer throw, so
 * the first use of the class fails, and so does each later one.
 */
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// Says of each part of the progress how two devices' copies of it are merged. A new member of <see cref="PlayerData"/> must get its
/// place here: until then, nobody can log in.
/// </summary>
internal static class ProgressParts
{
    /// <summary>
    /// Must stay above _mergings: static fields are initialized in textual order, and findAll reads
    /// this contract.
    /// </summary>
    private static readonly JsonObjectContract _contract =
        (JsonObjectContract)JsonMapper.createSerializer().ContractResolver.ResolveContract(typeof(PlayerData));

    /// <summary>
    /// A member may stand in one list only; in two, SingleOrDefault in findAll throws. The lists
    /// hold C# member names, while the finished table is keyed by the names in the stored text.
    /// </summary>
    private static readonly Dictionary<string, Merging> _mergings = findAll(new()
    {
        [Merging.Amounts] =
        [
            nameof(PlayerData.currencies), nameof(PlayerData.preGameBoosters), nameof(PlayerData.inGameBoosters),
            nameof(PlayerData.piggyBankData),
        ],
        [Merging.Pieces] =
        [
            nameof(PlayerData.livesData), nameof(PlayerData.unlimitedRocketTimestamp), nameof(PlayerData.unlimitedGliderTimestamp),
            nameof(PlayerData.unlimitedBombTimestamp), nameof(PlayerData.unlimitedRainbowTimestamp),
            nameof(PlayerData.currencyMultiplierData), nameof(PlayerData.rooms), nameof(PlayerData.levelRewardsHistory),
            nameof(PlayerData.payments), nameof(PlayerData.settings), nameof(PlayerData.uploadDataTime),
        ],
        [Merging.WithLevel] =
        [
            nameof(PlayerData.currentLevel), nameof(PlayerData.levelVersion), nameof(PlayerData.currentLevelNumber),
            nameof(PlayerData.levelToStartIncrease), nameof(PlayerData.levelsIncreaseVal), nameof(PlayerData.weeklyLevels),
            nameof(PlayerData.weeklyLevelsTs),
        ],
        [Merging.Whole] =
        [
            nameof(PlayerData.name), nameof(PlayerData.avatarId), nameof(PlayerData.version), nameof(PlayerData.sessionEndTime),
            nameof(PlayerData.specialLevel), nameof(PlayerData.pn), nameof(PlayerData.idfv), nameof(PlayerData.installerPackage),
            nameof(PlayerData.rateUsData), nameof(PlayerData.leaderboardData), nameof(PlayerData.starsEventData),
            nameof(PlayerData.clubQuestData), nameof(PlayerData.clubChallengeData), nameof(PlayerData.offers),
            nameof(PlayerData.designersCup), nameof(PlayerData.kittyRiseSaveData), nameof(PlayerData.birdieBountyData),
            nameof(PlayerData.termsAndConditions), nameof(PlayerData.seahorseData), nameof(PlayerData.bonusAvailableData),
            nameof(PlayerData.eventsData),
        ],
        [Merging.Own] =
        [
            nameof(PlayerData.origins), nameof(PlayerData.clock), nameof(PlayerData.serverClock), nameof(PlayerData.deviceClock),
            nameof(PlayerData.unseenTime), nameof(PlayerData.stake),
        ],
    });

    /// <summary>By the part's key in the stored text. What only a newer version of the game knows goes piece by piece.</summary>
    public static Merging of(string key) => _mergings.GetValueOrDefault(key, Merging.Pieces);

    /// <summary>Everything that a player has a number of, by its place in the stored text.</summary>
    public static Dictionary<string, int> listAmounts(PlayerData player)
    {
        var (serializer, parts) = (JsonMapper.createSerializer(), new JObject());
        // JToken.FromObject throws on null, so the members listed under Amounts must be set in the
        // player that is passed in.
        foreach (var part in _contract.Properties.Where(static part => of(part.PropertyName!) == Merging.Amounts))
            parts[part.PropertyName!] = JToken.FromObject(part.ValueProvider!.GetValue(player)!, serializer);
        // Texts, fractions and booleans are passed over. A tree of {"a":{"b":5}} gives the entry
        // a.b with 5. Paths within one tree are unique, so no key can come twice; a number beyond
        // the range of int makes the cast throw.
        return parts.Descendants().OfType<JValue>().Where(static value => value.Type == JTokenType.Integer)
            .ToDictionary(static value => value.Path, static value => (int)value);
    }

    /// <summary>
    /// Ignored and read-only members are left out and need no place in a list. When no list has the
    /// name, SingleOrDefault gives a default pair, whose Value is null; the pattern tells that from
    /// a real hit.
    /// </summary>
    private static Dictionary<string, Merging> findAll(Dictionary<Merging, string[]> members) =>
        _contract.Properties.Where(static part => part is { Ignored: false, Writable: true }).ToDictionary(
            static part => part.PropertyName!,
            part => members.SingleOrDefault(entry => entry.Value.Contains(part.UnderlyingName)) is { Value: not null } found
                ? found.Key
                : throw new InvalidOperationException($"{nameof(ProgressParts)} doesn't say how {part.UnderlyingName} is merged."));
}
