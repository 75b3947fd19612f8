namespace Velmora.Game.Core.Device;

/// <summary>Never answers: a desktop knows nothing of advertisements.</summary>
public sealed class AttributionTokenGetter : IAttributionTokenGetter
{
    public void getAttrubutionToken(Action<string> getToken, Action<string> getTokenError)
    {
    }
}
