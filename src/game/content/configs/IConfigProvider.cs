namespace Velmora.Game.Content.Configs;

/// <summary>
/// Where every part of the game finds what designers tune. Records are shared and never changed by their readers; a newer
/// version replaces the record, so ask again instead of keeping one.
/// </summary>
public interface IConfigProvider
{
    /// <summary>The record of that type; an error when there is none.</summary>
    T getConfig<T>() where T : BaseConfig;

    /// <summary>Takes in a record under its own name.</summary>
    void setConfig(BaseConfig config);

    /// <summary>The version held under a name; an error when there is none.</summary>
    int getConfigVersion(string configName);

    bool hasConfig(string name);

    /// <summary>All records, in the order in which their names first came.</summary>
    IEnumerable<BaseConfig> getConfigList();

    /// <summary>The server's version of the whole set, 0 when unknown.</summary>
    int getPackVersion();

    /// <summary>No provider of the game takes it to heart: the server alone says the version.</summary>
    void setPackVersion(int version);
}
