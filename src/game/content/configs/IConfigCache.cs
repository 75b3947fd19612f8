namespace Velmora.Game.Content.Configs;

/// <summary>Keeps what the server sent for the next start.</summary>
public interface IConfigCache
{
    /// <summary>Raised with the name and version of each configuration that has been written.</summary>
    event Action<string, int> onConfigStored;

    /// <summary>Raised when a configuration could not be written.</summary>
    event Action<Exception> onError;

    /// <summary>The folder of the files, empty where nothing is kept.</summary>
    string cachePath { get; }

    void storeToCache(string configName, int version, string configToStore);

    /// <summary>The version of the stored text, 0 when there is none.</summary>
    int getConfigVersion(string configName);

    /// <summary>The stored text, empty when there is none that can be read.</summary>
    string loadFromCache(string configName);

    int getPackVersion();

    void storePackVersion(int packVersion);
}
