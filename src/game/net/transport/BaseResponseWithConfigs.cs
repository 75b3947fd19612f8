/*
 * Keeps the configurations of a reply as raw JSON and parses them only when they are asked for.
 * Both configs and getConfigByName go through read, which parses the whole list anew on each call,
 * so a caller that needs the result twice should keep it. Entries that fail are logged through
 * configs but passed over silently by getConfigByName.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>A reply that brings configurations.</summary>
public class BaseResponseWithConfigs : BaseResponse
{
    public Data? data;

    public sealed class Data
    {
        /// <summary>The configurations as the server sent them.</summary>
        [JsonProperty("configs")] public JRaw? rawConfigs;

        public int packVersion;

        /// <summary>The configurations that can be read.</summary>
        [JsonIgnore] public List<BaseConfig> configs => read(isLogged: true);

        public BaseConfig? getConfigByName(string configName) => read(isLogged: false).Find(config => config.name == configName);

        private List<BaseConfig> read(bool isLogged)
        {
            var found = new List<BaseConfig>();
            if (rawConfigs == null)
                return found;
            foreach (var raw in JsonMapper.read<List<JRaw>>(rawConfigs.ToString()))
            {
                // The try stands inside the loop, so an entry that can't be parsed costs only
                // itself and the others still load.
                try
                {
                    if (ConfigConverter.readConfig(raw.ToString()) is { } config)
                        found.Add(config);
                }
                catch (JsonException error)
                {
                    if (isLogged)
                        Log.error("[GetConfigsCommand] can't parse configs. Error : " + error.Message);
                }
            }
            return found;
        }
    }
}
