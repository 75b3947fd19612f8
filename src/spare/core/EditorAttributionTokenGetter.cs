using Velmora.Game.Core.Device;

namespace Velmora.Spare.Core;

/// <summary>Never answers, on any device: for the game inside a developer's tool.</summary>
public sealed class EditorAttributionTokenGetter : IAttributionTokenGetter
{
    public void getAttrubutionToken(Action<string> getToken, Action<string> getTokenError)
    {
    }
}
