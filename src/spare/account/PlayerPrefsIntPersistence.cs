using Velmora.Game.Core.Files;

namespace Velmora.Spare.Account;

/// <summary>Numbers kept among the stored settings. The game keeps none this way today.</summary>
public sealed class PlayerPrefsIntPersistence : IApplicationPersistence<int>
{
    private readonly StoredSettings _settings = World.current.settings;

    public void getValue(string key, out int value) => value = _settings.getInt(key);

    public void setValue(string key, int value) => _settings.setInt(key, value);

    public void remove(string key) => _settings.delete(key);

    public bool hasValue(string key) => _settings.has(key);
}
