/*
 * Collects the texts and pictures of one package, then writes them with an index of the pictures.
 * Each addition has two sides: what write will need, and a line in the state, by which RoomBuild
 * decides whether write is called at all. So a new kind of content must add to both.
 */
using System.Text;
using Velmora.Engine;
using Velmora.Game.Content.Packages;

namespace Velmora.Rooms;

/// <summary>What goes into one package. Pictures are read only when it is written.</summary>
internal sealed class PackageDraft(string name, RoomSources sources)
{
    private readonly List<(string path, Func<byte[]> read)> _files = [];
    private readonly List<PictureInfo> _pictures = [];
    private readonly StringBuilder _state = new();

    /// <summary>Differs whenever the package would.</summary>
    public string state => _state.ToString();

    public void addText(string path, string text)
    {
        _files.Add(($"{name}/{path}", () => Encoding.UTF8.GetBytes(text)));
        _state.AppendLine(path).AppendLine(text);
    }

    /// <param name="path">Its name in the package.</param>
    /// <param name="picture">The built picture.</param>
    /// <param name="shipsWithGame">Whether the game has its pixels already.</param>
    public void addPicture(string path, PictureInfo picture, bool shipsWithGame)
    {
        if (!shipsWithGame)
        {
            add(picture with { path = $"{name}/{path}" }, picture, scale => File.ReadAllBytes(sources.fileOf(picture, scale)));
            return;
        }
        // Only an index entry is made, with no file: its sameAs note names the built picture whose
        // pixels are to be used. The notes are copied, so that those of the given picture stay as
        // they are.
        _pictures.Add(picture with
        {
            path = $"{name}/{path}",
            notes = new Dictionary<string, string>(picture.notes) { [PictureSet.sameAs] = picture.path },
        });
        _state.AppendLine($"{path} ships as {RoomBuild.stateOf(sources.fileOf(picture, 1))}");
    }

    /// <summary>Adds the middle of a picture, in another size.</summary>
    public void addMiddle(string path, PictureInfo picture, int width, int height) =>
        add(new PictureInfo { path = $"{name}/{path}", width = width, height = height }, picture,
            scale => Cutting.middleOf(sources.fileOf(picture, 2), width * scale, height * scale, asJpeg: false));

    /// <summary>
    /// The readers run here, and the index goes in last.
    /// </summary>
    public byte[] write() => ContentPackageFormat.write(name, _files.Select(file => KeyValuePair.Create(file.path, file.read()))
        .Append(KeyValuePair.Create($"{name}/{ContentPackage.PICTURE_INDEX}", PictureIndexFormat.write(new PictureIndex(_pictures)))));

    /// <summary>
    /// Lists the picture once in the index but adds two files, for scales 1 and 2. A middle of 300
    /// by 200 is thus cut at 300 by 200 and at 600 by 400.
    /// </summary>
    private void add(PictureInfo packed, PictureInfo origin, Func<int, byte[]> read)
    {
        _pictures.Add(packed);
        foreach (var scale in new[] { 1, 2 })
            _files.Add((PictureReader.nameOf(packed.path, scale), () => read(scale)));
        _state.AppendLine($"{packed} from {RoomBuild.stateOf(sources.fileOf(origin, 1))}");
    }
}
