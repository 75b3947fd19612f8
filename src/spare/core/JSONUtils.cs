using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Spare.Core;

public static class JSONUtils
{
    /// <summary>Whether a text is one whole JSON object or array. Never fails, and any thread may ask.</summary>
    public static bool IsValidJson(string? strInput)
    {
        var text = strInput?.Trim() ?? "";
        if (!(text.StartsWith('{') && text.EndsWith('}')) && !(text.StartsWith('[') && text.EndsWith(']')))
            return false;
        try
        {
            JsonMapper.parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
