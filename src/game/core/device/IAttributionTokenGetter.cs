namespace Velmora.Game.Core.Device;

/// <summary>Asks the device which advertisement brought the player.</summary>
public interface IAttributionTokenGetter
{
    void getAttrubutionToken(Action<string> getToken, Action<string> getTokenError);
}
