using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

public static class PlayerDataExtensions
{
    /// <summary>A copy that shares nothing with its source.</summary>
    public static PlayerData createCopy(this PlayerData playerData) =>
        JsonMapper.read<PlayerData>(JsonMapper.write(playerData));

    /// <summary>The progress as it will be found when the level under way has ended.</summary>
    public static PlayerData withoutLevel(this PlayerData playerData) => playerData.stake.isEmpty() ? playerData : playerData.createCopy();

    public static PlayerData withPlayerName(this PlayerData playerData, string name)
    {
        playerData.name = name;
        return playerData;
    }

    /// <summary>Makes a payment, and keeps what it has changed, should another device make the same one.</summary>
    public static void keepReceipt(this PlayerData playerData, string reason, Action pay)
    {
        var before = ProgressParts.listAmounts(playerData);
        pay();
        playerData.payments.keepReceipt(reason, before, ProgressParts.listAmounts(playerData));
    }
}
