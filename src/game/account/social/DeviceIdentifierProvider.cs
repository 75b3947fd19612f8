using Velmora.Engine;

namespace Velmora.Game.Account.Social;

/// <summary>
/// Gives this installation a random id at its first start. It lies in a file of its own, since a reset of the progress
/// deletes the stored settings and must not turn the player into another one.
/// </summary>
public sealed class DeviceIdentifierProvider : IDeviceIdentifierProvider
{
    public const string DEVICE_ID_KEY = "DeviceID";

    private static readonly Shared<string> _id = new(readOrCreate);

    public string getDeviceId() => _id.value;

    private static string readOrCreate()
    {
        var folder = World.current.options.dataFolder;
        if (folder == null)
            return Guid.NewGuid().ToString();
        var path = Path.Combine(folder, DEVICE_ID_KEY);
        if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 0 } known)
            return known;
        var created = Guid.NewGuid().ToString();
        AtomicFile.write(path, created, ownerOnly: true);
        return created;
    }
}
