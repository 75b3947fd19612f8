namespace Velmora.Game.Account.Progress;

/// <summary>Says whether two progresses are the same for the server.</summary>
public interface IPlayerDataComparer
{
    bool compare(PlayerData? playerData1, PlayerData? playerData2);
}
