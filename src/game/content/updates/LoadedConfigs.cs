using Newtonsoft.Json.Linq;

namespace Velmora.Game.Content.Updates;

/// <summary>What a load brought: the server's pack version and the configurations as it sent them; (0, null) when it failed.</summary>
public readonly record struct LoadedConfigs(int packVersion, JRaw? rawConfigs);
