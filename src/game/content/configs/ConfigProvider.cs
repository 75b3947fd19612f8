namespace Velmora.Game.Content.Configs;

/// <summary>Holds configurations by name.</summary>
public class ConfigProvider : IConfigProvider
{
    private readonly OrderedDictionary<string, BaseConfig> _configs = [];

    public T getConfig<T>() where T : BaseConfig => (T)find(ConfigNames.getConfigNameByClass<T>());

    public virtual void setConfig(BaseConfig config) => _configs[config.name] = config;

    public int getConfigVersion(string configName) => find(configName).version;

    /// <summary>The version of the record of that type; an error when there is none.</summary>
    public int getConfigVersion<T>() where T : BaseConfig => getConfigVersion(ConfigNames.getConfigNameByClass<T>());

    public bool hasConfig(string name) => _configs.ContainsKey(name);

    public IEnumerable<BaseConfig> getConfigList() => _configs.Values;

    public virtual int getPackVersion() => 0;

    public virtual void setPackVersion(int version)
    {
    }

    /// <summary>The record held under a name, null when there is none.</summary>
    protected BaseConfig? findOrNull(string name) => _configs.GetValueOrDefault(name);

    private BaseConfig find(string name) =>
        findOrNull(name) ?? throw new KeyNotFoundException($"The requested config [{name}] is not present");
}
