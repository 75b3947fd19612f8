using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Host;

/// <summary>A setting of the host that names several texts, as JSON: {"1.2.0": "A new room"}.</summary>
public static class TextTable
{
    /// <summary>The table in an environment variable; empty where it isn't set.</summary>
    public static IReadOnlyDictionary<string, string> read(string variable)
    {
        var text = Environment.GetEnvironmentVariable(variable);
        if (string.IsNullOrWhiteSpace(text))
            return new Dictionary<string, string>();
        try
        {
            if (JsonMapper.read<Dictionary<string, string?>>(text) is { } table
                && table.All(static one => one is { Key.Length: > 0, Value.Length: > 0 }))
                return table.ToDictionary(static one => one.Key, static one => one.Value!);
        }
        catch (JsonException)
        {
            // Its message could hold a password.
        }
        throw new FormatException($$"""{{variable}} must look like {"name": "text", "other name": "other text"}, with no text empty""");
    }
}
