using System.Text;
using Newtonsoft.Json;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Tracking.Attribution;

/// <summary>Hands the device's token to the attribution service of the settings, where there are both.</summary>
public sealed class AttributionDataReceiver(IAttributionTokenGetter tokenGetter) : IAttributionDataReceiver
{
    private const string TAG = $"[{nameof(AttributionDataReceiver)}]";

    public event Action<AttributionEventData>? dataRecieved;

    public void requestData() =>
        tokenGetter.getAttrubutionToken(token => ask(token).forget(),
            static error => Log.error($"{TAG} attribution token error : {error}"));

    private async Task ask(string token)
    {
        if (EnvironmentLinks.addresses.ATTRIBUTION_URL is not { Length: > 0 } service)
            return;
        var reply = await Web.send(() => new HttpRequestMessage(HttpMethod.Post, URLUtils.join(service, "/api/v1/"))
        {
            Content = new ByteArrayContent(Encoding.UTF8.GetBytes(token)) { Headers = { { "Content-Type", "text/plain" } } },
        }, TimeSpan.FromSeconds(30));
        if (reply.error != null)
        {
            Log.error($"{TAG} {reply.error}");
            return;
        }
        try
        {
            dataRecieved?.Invoke(JsonMapper.read<AttributionEventData>(Encoding.UTF8.GetString(reply.body)));
        }
        catch (JsonException error)
        {
            Log.error($"{TAG} {error.Message}");
        }
    }
}
