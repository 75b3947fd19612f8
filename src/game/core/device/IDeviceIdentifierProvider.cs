namespace Velmora.Game.Core.Device;

/// <summary>Says which device this is.</summary>
public interface IDeviceIdentifierProvider
{
    string getDeviceId();
}
