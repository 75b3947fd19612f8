using System.Numerics;
using System.Xml.Linq;
using Velmora.Engine;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using static Velmora.Rooms.Xml;

namespace Velmora.Rooms;

/// <summary>Makes the template of a room, and the animators of its moving furniture, from its source.</summary>
public sealed class RoomTemplate(RoomSource room, RoomSources sources)
{
    /// <summary>A picture that covers less of its box is mostly glow or air.</summary>
    private const float LEAST_SOLID_SHARE = 0.25f;

    private readonly Dictionary<string, XElement> _files = [];

    /// <summary>The descriptions by their path inside the package.</summary>
    public Dictionary<string, XElement> build()
    {
        var story = room.story == null ? null : new XElement(room.story);
        story?.SetAttributeValue("enabled", false);
        _files[RoomConstants.ROOM_KEY] = named(RoomConstants.ROOM_KEY, story,
            named(RoomConstants.BOUNDS_KEY,
                new XElement("BoxCollider", with("size", new Vector2(room.size[0], room.size[1]) / PictureInfo.usualPixelsPerUnit),
                    with("takesTouches", false))),
            named(RoomConstants.STATIC_OBJECTS,
                room.always.Select(picture => named(picture.picture, with("position", placeOf(picture)), renderer(picture)))),
            named(RoomConstants.FURNITURE_KEY, room.boxes.Select(box => box.things.Select(thingOf).Prepend(boxOf(box)))),
            named(RoomConstants.BLUEPRINT_KEY, blueprint()),
            new XElement("use", with("template", "Prefabs/Rooms/Completion"), with("name", RoomPrefab.ROOM_COMPLETE_ANIMATION_KEY),
                with("active", false)));
        return _files;
    }

    private static float solidShareOf(PictureInfo picture)
    {
        if (picture.hitMask is not { } mask)
            return 1;
        var fields = Enumerable.Range(0, mask.columns * mask.rows);
        return (float)fields.Average(
            at => mask.contains((at % mask.columns + 0.5f) / mask.columns, (at / mask.columns + 0.5f) / mask.rows) ? 1 : 0);
    }

    private XElement boxOf(RoomSource.Box box) => named(box.id, named("Place", with("position", room.toWorld(box.at[0], box.at[1]))));

    private XElement thingOf(RoomSource.Thing thing)
    {
        var isPicked = thing.variants.Count > 1;
        var pictures = thing.variants.SelectMany(
            variant => thing.linksOf(variant).Select(link => variant.animated ? moving(link, isPicked) : still(link[0], isPicked)));
        var icons = thing.variants.Index().Where(x => x.Item.icon != null).Select(x => named(
            $"{RoomConstants.CUSTOM_ICON_UNDERLINE_KEY}{thing.id}_{x.Index}", with("active", false),
            new XElement("SpriteRenderer", with("sprite", pathOf(x.Item.icon!)))));
        return named(thing.id, pictures, icons);
    }

    private XElement still(RoomSource.Picture picture, bool isPicked) =>
        named(picture.id, with("active", false), with("position", placeOf(picture)), tagOf(picture, isPicked), renderer(picture),
            isPicked ? new XElement("BoxCollider", with("takesTouches", false)) : null);

    private XElement moving(List<RoomSource.Picture> parts, bool isPicked)
    {
        var area = parts.Select(areaOf).Aggregate((all, one) => all.union(one));
        var id = parts[0].id;
        _files[id] = RoomMotions.animatorOf(parts.Select((part, at) => (partName(at), placeOf(part) - area.center, part.move)));
        return named(id, with("active", false), with("tag", RoomConstants.ANIMATED_OBJECT_TAG), with("position", area.center),
            new XElement("SpriteRenderer", with("enabled", false), with("sortingOrder", parts.Max(part => part.order))),
            new XElement("CanvasGroup"),
            new XElement("Animator", with("controller", pathOf(id))),
            isPicked ? new XElement("BoxCollider", with("size", area.size), with("takesTouches", false)) : null,
            parts.Select((part, at) =>
                named(partName(at), with("position", placeOf(part) - area.center), tagOf(part, isPicked), renderer(part))));

        static string partName(int at) => $"part_{at + 1}";
    }

    private IEnumerable<XElement> blueprint()
    {
        var left = room.toWorld(0, 0).X;
        foreach (var strip in sources.findRow(room, "blueprint"))
        {
            yield return named(strip.name, with("position", new Vector2(left + strip.size.X / 2, 0)),
                new XElement("SpriteRenderer", with("sprite", pathOf(strip.name)), with("sortingLayer", "UI")));
            left += strip.size.X;
        }
    }

    private XAttribute? tagOf(RoomSource.Picture picture, bool isPicked) =>
        with("tag", isPicked && solidShareOf(sources.find(room, picture.picture)!) < LEAST_SOLID_SHARE
            ? RoomRaycastManager.AIRY_TAG
            : null);

    private XElement renderer(RoomSource.Picture picture) =>
        new("SpriteRenderer", with("sprite", pathOf(picture.picture)), with("sortingOrder", picture.order));

    private Vector2 placeOf(RoomSource.Picture picture) => room.toWorld(picture.x, picture.y);

    private Rect areaOf(RoomSource.Picture picture)
    {
        var info = sources.find(room, picture.picture)!;
        var corner = placeOf(picture) - info.pivot * info.size;
        return Rect.fromCorners(corner, corner + info.size);
    }

    private string pathOf(string name) => $"{room.packageName}/{name}";
}
