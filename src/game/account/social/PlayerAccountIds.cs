using Velmora.Game.Core.Device;

namespace Velmora.Game.Account.Social;

/// <summary>The ids under which the server may know this player; an account that is not linked has an empty one.</summary>
public sealed class PlayerAccountIds(IDeviceIdentifierProvider device, Func<string> getFacebookId, Func<string> getAppleId)
{
    public string deviceId => device.getDeviceId();

    public string facebookId => getFacebookId();

    public string appleId => getAppleId();
}
