using Velmora.Game.Core.Device;

namespace Velmora.Game.Account.Social;

/// <summary>
/// Gives this installation a random id at its first start. It lies in a file of its own, since a reset of the progress
/// deletes the stored settings and must not turn the player into another one.
/// </summary>
public sealed class DeviceIdentifierProvider : IDeviceIdentifierProvider
{
    public const string DEVICE_ID_KEY = "DeviceID";

    private const int LONGEST = 128;

    private static readonly Shared<string> _id = new(begin);
    private static readonly Shared<Func<string?>?> _findFormer = new();

    /// <summary>Knows who has played here before, should the file be lost; null where that can't be told.</summary>
    public static Func<string?>? findFormer
    {
        get => _findFormer.value;
        set => _findFormer.value = value;
    }

    /// <summary>Whether a text has the shape of a device id.</summary>
    public static bool isId(string text) => text.Length is > 0 and <= LONGEST && !text.AsSpan().ContainsAnyExceptInRange(' ', '~');

    public string getDeviceId() => _id.value;

    private static string begin()
    {
        var id = readOrCreate();
        // Lists name their reader by it, under many keys.
        World.current.log.hide(id);
        return id;
    }

    private static string readOrCreate()
    {
        var folder = World.current.options.dataFolder;
        if (folder == null)
            return Guid.NewGuid().ToString();
        var path = Path.Combine(folder, DEVICE_ID_KEY);
        if (File.Exists(path))
        {
            var known = AtomicFile.readText(path).Trim();
            if (isId(known))
                return known;
            // Damage looks alike everywhere: all whose file has turned into zeros would be one player to the server.
            Log.error($"{path} holds no id. It is kept beside a new one.");
            File.Move(path, path + ".unreadable", true);
        }
        var id = findFormer?.Invoke() ?? Guid.NewGuid().ToString();
        AtomicFile.write(path, id, ownerOnly: true);
        return id;
    }
}
