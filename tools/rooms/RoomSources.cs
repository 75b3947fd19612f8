using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json;
using Velmora.Engine;

namespace Velmora.Rooms;

/// <summary>The sources of all rooms, with their pictures and with what is wrong in them.</summary>
public sealed class RoomSources
{
    public const string FOLDER = "Textures/Rooms";

    private static readonly JsonSerializerSettings _strict = new() { MissingMemberHandling = MissingMemberHandling.Error };

    private readonly PictureIndex _index;

    public RoomSources(AssetFolder folder)
    {
        this.folder = folder;
        _index = PictureIndex.load(folder.pictureIndex);
        versions = new RoomVersions(Path.Combine(folder.assets, FOLDER));
        foreach (var room in Directory.GetDirectories(Path.Combine(folder.assets, FOLDER)).Order(StringComparer.Ordinal))
            if (Path.Combine(room, "room.json") is var file && File.Exists(file))
                read(file, Path.Combine(room, "story.xml"));
        rooms.Sort((x, y) => x.id.CompareTo(y.id));
        // Each is held against all others, so none is checked before all have been read.
        var faulty = rooms.FindAll(check);
        rooms.RemoveAll(faulty.Contains);
    }

    public AssetFolder folder { get; }

    public RoomVersions versions { get; }

    /// <summary>The rooms that are whole.</summary>
    public List<RoomSource> rooms { get; } = [];

    public List<(string file, string text)> problems { get; } = [];

    public static RoomSource parse(string name, string text)
    {
        var room = JsonConvert.DeserializeObject<RoomSource>(text, _strict)
            ?? throw new JsonSerializationException("there is nothing in it");
        room.name = name;
        return room;
    }

    /// <summary>A picture in the folder of a room; a name with a slash is a resource path.</summary>
    public PictureInfo? find(RoomSource room, string name) => _index.find(name.Contains('/') ? name : $"{FOLDER}/{room.name}/{name}");

    /// <summary>The pictures name_1, name_2 and so on, as far as there are any.</summary>
    public List<PictureInfo> findRow(RoomSource room, string name) =>
        [.. Enumerable.Range(1, 99).Select(number => find(room, $"{name}_{number}"))
            .TakeWhile(picture => picture != null).OfType<PictureInfo>()];

    public string fileOf(PictureInfo picture, int scale) => PictureReader.fileOf(folder.pictures, picture.path, scale);

    private void read(string file, string storyFile)
    {
        try
        {
            var room = parse(Path.GetFileName(Path.GetDirectoryName(file))!, File.ReadAllText(file));
            room.story = File.Exists(storyFile) ? XElement.Load(storyFile) : null;
            rooms.Add(room);
        }
        catch (Exception error) when (error is JsonException or XmlException)
        {
            problems.Add((error is XmlException ? storyFile : file, error.Message));
        }
    }

    /// <summary>Notes what is wrong in a room, and says whether anything is.</summary>
    private bool check(RoomSource room)
    {
        var file = Path.Combine(folder.assets, FOLDER, room.name, "room.json");
        var found = RoomCheck.problemsOf(room, this).Concat(versions.findProblem(room)).ToList();
        problems.AddRange(found.Select(text => (file, text)));
        return found.Count > 0;
    }
}
