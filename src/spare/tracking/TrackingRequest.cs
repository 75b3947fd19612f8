using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Tracking.Upload;

namespace Velmora.Spare.Tracking;

/// <summary>An upload of events in the plain HTTP form that a tracking server may offer to others; the game uses its socket.</summary>
public sealed class TrackingRequest
{
    /// <summary>When it was signed, in Unix seconds.</summary>
    public int t;

    public string? s;
    public List<JObject> events = [];
    public DeviceInfoData? deviceInfo;
    [OmitNull] public string? debugSession;
}
