using System.Numerics;
using System.Xml.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Rooms;

/// <summary>A room as a person writes it. Places are pixels of its canvas, from the upper left corner.</summary>
public sealed class RoomSource
{
    public int id;

    /// <summary>Raised with each change: a game keeps the package that it has fetched.</summary>
    public int version;

    public int order;
    public RoomType type;

    /// <summary>So many rooms have to be finished before it is offered.</summary>
    public int opensAfter;

    /// <summary>Whether it ships with the game instead of being fetched.</summary>
    public bool builtIn;

    /// <summary>Texts, characters and reward, in the words of the configuration "rooms".</summary>
    public JObject card = [];

    public int[] size = [];

    /// <summary>What is there before the first box.</summary>
    public List<Picture> always = [];

    public List<Box> boxes = [];

    /// <summary>The name of its folder.</summary>
    [JsonIgnore] public string name = "";

    /// <summary>The state machine of its story, when the folder has one.</summary>
    [JsonIgnore] public XElement? story;

    [JsonIgnore] public int assetId => id * 10 + 1;

    [JsonIgnore] public int previewId => id * 10 + 2;

    [JsonIgnore] public string packageName => "Rooms/" + name;

    [JsonIgnore] public IEnumerable<Thing> things => boxes.SelectMany(box => box.things);

    [JsonIgnore] public IEnumerable<Variant> variants => things.SelectMany(thing => thing.variants);

    /// <summary>The names of all pictures that stand in the room or on its buttons.</summary>
    [JsonIgnore]
    public IEnumerable<string> pictureNames =>
        always.Concat(variants.SelectMany(variant => variant.pictures)).Select(picture => picture.picture)
            .Concat(variants.Select(variant => variant.icon).OfType<string>()).Distinct();

    /// <summary>Where a place of the canvas lies in the world, whose origin is the middle of the room.</summary>
    public Vector2 toWorld(float x, float y) => new Vector2(x - size[0] / 2f, size[1] / 2f - y) / PictureInfo.usualPixelsPerUnit;

    public sealed class Box
    {
        public string id = "";

        /// <summary>The foot of the parcel.</summary>
        public int[] at = [];

        public RoomItemSubType price;
        public List<Thing> things = [];

        /// <summary>Whoever wins the keepsake gets the box with it, and pays nothing.</summary>
        [JsonIgnore] public bool holdsKeepsake => things.Exists(static thing => thing.special);
    }

    public sealed class Thing
    {
        public string id = "";
        public string name = "";
        public bool favourite;

        /// <summary>A keepsake, which is won in a special level.</summary>
        public bool special;

        public RoomAssetReward reward;

        /// <summary>Where its palette floats.</summary>
        public int[] icon = [];

        public List<Variant> variants = [];

        /// <summary>In how many steps each of its variants appears.</summary>
        [JsonIgnore] public int linkLength => variants.Find(variant => !variant.animated)?.pictures.Count ?? 1;

        /// <summary>The pictures of each step. The parts of an animated variant are shared out in their order.</summary>
        public List<List<Picture>> linksOf(Variant variant) =>
            [.. variant.pictures.Index().GroupBy(x => x.Index * linkLength / variant.pictures.Count, x => x.Item)
                .Select(link => link.ToList())];
    }

    public sealed class Variant
    {
        public bool animated;
        public VariativeItemPrice price;
        public string? icon;
        public List<Picture> pictures = [];
    }

    public sealed class Picture
    {
        public string id = "";
        public string picture = "";
        public float x;
        public float y;
        public int order;
        public Move? move;
    }

    public sealed class Move
    {
        public MoveKind kind;

        /// <summary>Degrees, pixels or per cent, as the kind has it.</summary>
        public float amount;

        /// <summary>How long one round takes.</summary>
        public float seconds;
    }

    public enum MoveKind { Swing, Spin, Bob, Drift, Rise, Pulse, Flicker }
}
