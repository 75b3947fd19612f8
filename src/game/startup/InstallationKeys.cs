using System.Security.Cryptography;
using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Startup;

/// <summary>
/// The secrets of this installation. Those that no setting names are made at random at the first start and kept beside the
/// saves, readable by their owner only. They are never logged.
/// </summary>
public sealed class InstallationKeys
{
    private const string FILE = "keys.json";
    private const string LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>Enciphers the save files: 32 characters.</summary>
    public string saveKey = "";

    /// <summary>The initialisation vector of the save files: 16 characters.</summary>
    public string saveVector = "";

    /// <summary>Signs requests; the server has the same: 24 characters.</summary>
    public string signSalt = "";

    private bool areUsable => fits(saveKey, 32) && fits(saveVector, 16);

    /// <summary>The stored keys, completed where some are missing.</summary>
    /// <param name="folder">The player's data folder; null keeps nothing.</param>
    /// <param name="settings">Keys that are set from outside win over stored ones.</param>
    public static InstallationKeys load(string? folder, InstallationKeys? settings = null)
    {
        if (settings is { areUsable: false })
            throw new InvalidOperationException($"The save key in {GameSettings.FILE} must have 32 ASCII characters and its vector 16.");
        var path = folder == null ? null : Path.Combine(folder, FILE);
        var keys = File.Exists(path) ? read(path) : new InstallationKeys();
        var before = JsonMapper.write(keys);
        keys.saveKey = first(settings?.saveKey, keys.saveKey, 32);
        keys.saveVector = first(settings?.saveVector, keys.saveVector, 16);
        keys.signSalt = first(settings?.signSalt, keys.signSalt, 24);
        if (path != null && JsonMapper.write(keys) is var now && now != before)
            AtomicFile.write(path, now, ownerOnly: true);
        return keys;
    }

    private static InstallationKeys read(string path)
    {
        var keys = parse(path);
        if (keys is { areUsable: true })
            return keys;
        // Saves that the new keys can't open come back from the server.
        Log.error($"{path} can't be read. It is kept beside new keys.");
        File.Move(path, path + ".unreadable", true);
        return new InstallationKeys { signSalt = keys?.signSalt ?? "" };
    }

    private static InstallationKeys? parse(string path)
    {
        try
        {
            return JsonMapper.read<InstallationKeys>(AtomicFile.readText(path));
        }
        catch (JsonException)
        {
            // The error's own text can quote a key.
            return null;
        }
    }

    private static bool fits(string? key, int length) => string.IsNullOrEmpty(key) || key.Length == length && key.All(char.IsAscii);

    private static string first(string? setting, string? stored, int length) =>
        !string.IsNullOrEmpty(setting) ? setting
        : !string.IsNullOrEmpty(stored) ? stored
        : RandomNumberGenerator.GetString(LETTERS, length);
}
