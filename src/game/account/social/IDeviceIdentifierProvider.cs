namespace Velmora.Game.Account.Social;

/// <summary>Says which device this is.</summary>
public interface IDeviceIdentifierProvider
{
    string getDeviceId();
}
