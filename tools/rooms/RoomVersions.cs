using System.Security.Cryptography;
using System.Text;
using Velmora.Engine;

namespace Velmora.Rooms;

/// <summary>
/// Remembers how each room was when it got its version: a game keeps what it has fetched, so a changed room needs another.
/// </summary>
public sealed class RoomVersions
{
    public const string FILE = "versions.txt";

    private readonly string _folder;
    private readonly Dictionary<string, (int version, string content)> _known;

    /// <param name="folder">That of all rooms.</param>
    public RoomVersions(string folder)
    {
        _folder = folder;
        var file = Path.Combine(folder, FILE);
        _known = (File.Exists(file) ? File.ReadAllLines(file) : []).Select(static line => line.Split(' '))
            .ToDictionary(static words => words[0], static words => (int.Parse(words[1]), words[2]));
    }

    /// <summary>What is wrong with the version of a room, if anything is.</summary>
    public IEnumerable<string> findProblem(RoomSource room)
    {
        if (_known.TryGetValue(room.name, out var known) && known.content != read(room.name) && room.version <= known.version)
            yield return $"the room has changed since it got the version {known.version}: raise \"version\", for a game keeps what it has fetched";
    }

    /// <summary>To be called once nothing is wrong with them.</summary>
    public void note(IEnumerable<RoomSource> rooms)
    {
        var now = rooms.ToDictionary(static room => room.name, room => (room.version, read(room.name)));
        if (now.Count == _known.Count && !now.Except(_known).Any())
            return;
        var lines = now.OrderBy(static room => room.Key, StringComparer.Ordinal)
            .Select(static room => $"{room.Key} {room.Value.version} {room.Value.Item2}\n");
        AtomicFile.write(Path.Combine(_folder, FILE), string.Concat(lines));
    }

    private string read(string room)
    {
        using var all = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Directory.GetFiles(Path.Combine(_folder, room)).Order(StringComparer.Ordinal))
            all.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file) + "\n" + File.ReadAllText(file).ReplaceLineEndings("\n")));
        return Convert.ToHexStringLower(all.GetHashAndReset())[..16];
    }
}
