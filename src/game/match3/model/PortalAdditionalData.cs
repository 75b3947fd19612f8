using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>One end of a portal: which end it is, and where the other one lies.</summary>
public sealed class PortalAdditionalData
{
    public const string PORTAL_IN_KEY = "portal_in";
    public const string PORTAL_OUT_KEY = "portal_out";

    /// <summary>True where pieces go in, false where they come out.</summary>
    [JsonConverter(typeof(BoolToIntConverter))]
    public bool isInType;

    /// <summary>The cell of the other end.</summary>
    [OmitNull]
    public SimpleVectorInt supporterPosition = new(-1, -1);

    [OmitNull]
    public SimpleVectorInt myPosition = new(-1, -1);
}
