/*
 * Gathers a list of wanted files from the rooms, each with a text that stands for its sources and
 * a function that makes it, then makes those whose text differs from the last run. The hashes of
 * that run lie in built.txt in the output, and files that are no longer wanted are deleted. The
 * configurations are handled apart, in the assets folder, by comparing their content.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Content.Packages;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Story;

namespace Velmora.Rooms;

/// <summary>Brings the packages, the pictures to fetch and the configurations of the rooms up to date with their sources.</summary>
public sealed class RoomBuild(RoomSources sources, string output)
{
    /// <summary>Raise it when the same source gives other files in a way that their state doesn't show.</summary>
    private const int VERSION = 1;

    private readonly List<(string file, string state, Func<byte[]> make)> _wanted = [];

    public void run()
    {
        foreach (var room in sources.rooms)
        {
            // The drafts are put together on each run, texts included, because their state is
            // needed for the comparison; the packed pictures are read only if write is called.
            wantPackage(room, room.assetId, roomPackage(room));
            wantPackage(room, room.previewId, previewPackage(room));
            wantPictures(room);
        }
        // If this throws, the configurations stay as they were and don't take up addresses of
        // files that weren't made.
        writeChanged();
        foreach (var (name, content) in RoomListing.configsOf(sources.rooms))
            writeConfig(name, content);
    }

    /// <summary>Where a package of a room lies in the output.</summary>
    public static string fileOf(RoomSource room, int id) =>
        room.builtIn ? $"Packages/{id}" : $"Files/{(int)AssetUrlProvider.Platform.WIN}/{id}_{room.version}";

    /// <summary>
    /// Length and write time stand in for the content, so nothing is read here. A touched file
    /// counts as changed, and a missing one throws.
    /// </summary>
    internal static string stateOf(string file) => $"{file} {new FileInfo(file).Length} {File.GetLastWriteTimeUtc(file).Ticks}";

    private PackageDraft roomPackage(RoomSource room)
    {
        var package = new PackageDraft(room.packageName, sources);
        package.addText(RoomConstants.ROOM_KEY + RoomConstants.JSON_EXT_KEY, JsonMapper.write(RoomDescription.of(room)));
        foreach (var (path, description) in new RoomTemplate(room, sources).build())
            package.addText(path + RoomConstants.TEMPLATE_EXT_KEY, description.ToString());
        foreach (var name in room.pictureNames.Concat(sources.findRow(room, "blueprint").Select(strip => strip.name)))
            package.addPicture(name, sources.find(room, name)!, room.builtIn);
        return package;
    }

    private PackageDraft previewPackage(RoomSource room)
    {
        var package = new PackageDraft("Previews/" + room.name, sources);
        var empty = sources.find(room, "card_background")!;
        package.addPicture(RoomConstants.PREVIEW_BACKGROUND_KEY, empty, room.builtIn);
        package.addMiddle(RoomConstants.PREVIEW_KEY, sources.find(room, "preview")!, empty.width, empty.height);
        // Favourites are numbered from 1 in the order of the room's things. Each shows its first
        // variant, by its icon or else by its first picture.
        foreach (var (at, look) in room.things.Where(thing => thing.favourite).Select(thing => thing.variants[0]).Index())
            package.addPicture($"{RoomConstants.PREVIEW_ITEM_KEY}{at + 1}",
                sources.find(room, look.icon ?? look.pictures[0].picture)!, room.builtIn);
        // A card without a left character gives 0. The picture is added only if one is found under
        // that value's name.
        var pose = (StoryDialogCharacters)((int?)room.card["characters"]?["left"]?["character"] ?? 0);
        if (sources.find(room, $"Textures/Story/Characters/{pose}") is { } character)
            package.addPicture(RoomConstants.PREVIEW_CHARACTER_KEY, character, shipsWithGame: true);
        return package;
    }

    private void wantPackage(RoomSource room, int id, PackageDraft package) =>
        _wanted.Add((fileOf(room, id), package.state, package.write));

    private void wantPictures(RoomSource room)
    {
        // Distinct matters: a picture named twice would be wanted twice, and two threads could
        // write the same file.
        foreach (var name in RoomListing.picturesOfCard(room)
            .Concat(sources.findRow(room, "special").Select(picture => picture.name)).Distinct())
        {
            var file = sources.fileOf(sources.find(room, name)!, 1);
            _wanted.Add(("Files/" + RoomListing.addressOf(room, name), stateOf(file), () => File.ReadAllBytes(file)));
        }
        // The size and the blur aren't part of the state, so changing them calls for a higher
        // VERSION.
        var finished = sources.fileOf(sources.find(room, "preview")!, 2);
        _wanted.Add(("Files/" + RoomListing.addressOf(room, "level", ".jpg"), stateOf(finished),
            () => Cutting.middleOf(finished, 960, 540, asJpeg: true, blur: 7)));
        if (room.type == RoomType.INTRO_AREA)
            return;
        var lobby = new LobbyPicture(room, sources);
        foreach (var (name, width) in new[] { (RoomListing.WIDE_LOBBY, 1920), (RoomListing.SQUARE_LOBBY, 1440) })
            _wanted.Add(("Files/" + RoomListing.addressOf(room, name, ".jpg"), lobby.state, () => lobby.draw(width, 1080)));
    }

    private void writeChanged()
    {
        var recordFile = Path.Combine(Directory.CreateDirectory(output).FullName, "built.txt");
        var before = File.Exists(recordFile) ? File.ReadAllLines(recordFile) : [];
        var now = _wanted.ConvertAll(x => $"{x.file} {Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(VERSION + x.state)))}");
        // Left to itself it takes ever more threads, each with its pictures, and a small machine runs out of memory.
        Parallel.For(0, _wanted.Count, new ParallelOptions { MaxDegreeOfParallelism = System.Environment.ProcessorCount }, at =>
        {
            var file = Path.Combine(output, _wanted[at].file);
            if (!before.Contains(now[at]) || !File.Exists(file))
                AtomicFile.write(file, _wanted[at].make());
        });
        // The hash has no space, so the last space ends the file name. Where a name carries the
        // room's version, raising that gives a new file, and the old one goes here.
        foreach (var gone in before.Select(line => line[..line.LastIndexOf(' ')]).Except(_wanted.Select(x => x.file)))
            File.Delete(Path.Combine(output, gone));
        // Written last, so after a failed run the old record stands and changed files are made
        // again.
        if (!before.SequenceEqual(now))
            AtomicFile.write(recordFile, string.Join('\n', now));
    }

    /// <summary>A running game takes a configuration in by its version, so that rises with each change.</summary>
    private void writeConfig(string name, JProperty content)
    {
        var file = Path.Combine(sources.folder.assets, ApplicationConstants.EMBEDDED_CONFIG_PATH, name + ".json");
        var old = File.Exists(file) ? JObject.Parse(File.ReadAllText(file)) : [];
        // Only the list or map is compared. With no file yet, old is empty, the comparison fails
        // and the version becomes 1; from 4 it would become 5.
        if (JToken.DeepEquals(old[content.Name], content.Value))
            return;
        var config = new JObject(new JProperty("name", name), new JProperty("version", ((int?)old["version"] ?? 0) + 1), content);
        AtomicFile.write(file, config.ToString().ReplaceLineEndings("\n") + "\n");
    }
}
