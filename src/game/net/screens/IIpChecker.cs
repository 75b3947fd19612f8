using System.Net;

namespace Velmora.Game.Net.Screens;

/// <summary>Finds out this device's public address.</summary>
public interface IIpChecker
{
    void getIp(Action<IPAddress>? onSuccess, Action<string>? onError);
}
