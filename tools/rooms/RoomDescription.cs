/*
 * Turns the nested boxes, things and variants of a room into a flat list of items linked by ids. A
 * box leads to its first thing, a thing to the first picture of each variant, and the links of a
 * variant lead on one by one until the last leads to the next thing or box. This needs what
 * RoomCheck asks for, such as unique ids and a picture in each variant.
 */
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Rooms;

/// <summary>Makes the graph of items that the game reads from the source of a room.</summary>
public static class RoomDescription
{
    /// <summary>A thing that stands lower on the canvas is chosen at the upper edge of the screen.</summary>
    private const float LOWEST_ABOVE_THE_CHOOSER = 660;

    public static RoomConfig of(RoomSource room)
    {
        // Boxes and things in one line, each box before its own things: box 1, its two things, box
        // 2.
        var order = room.boxes.SelectMany(box => box.things.Select(thing => thing.id).Prepend(box.id)).ToList();
        var config = new RoomConfig
        {
            metaConfig = new() { assetId = room.assetId, assetName = room.name, assetType = (int)AssetTypes.ROOM, version = room.version },
            rootNodeId = order[0],
            scrollRules = new RoomScrollConfig { scrollX = true },
        };
        foreach (var box in room.boxes)
        {
            config.items.Add(new RoomItemConfig
            {
                id = box.id,
                itemType = RoomItemType.BOX,
                itemSubType = box.price,
                nextItems = after(box.id),
            });
            foreach (var thing in box.things)
            {
                // Made before the chains, because they take isVariantPopupAtop from it.
                var asset = assetOf(room, thing);
                config.items.Add(asset);
                config.items.AddRange(thing.variants.SelectMany(variant => chainOf(thing, variant, asset, after(thing.id))));
            }
        }
        return config;

        // The id that follows in the order, or an empty list after the last. IndexOf finds the
        // first match, so a repeated id would lead back to an earlier place.
        List<string> after(string id) => [.. order.Skip(order.IndexOf(id) + 1).Take(1)];
    }

    private static RoomItemConfig assetOf(RoomSource room, RoomSource.Thing thing) => new()
    {
        id = thing.id,
        name = thing.name,
        itemType = (thing.variants.Count > 1, thing.linkLength > 1) switch
        {
            (false, false) => RoomItemType.ASSET_BASIC,
            (true, false) => RoomItemType.ASSET_VARIATIVE,
            (false, true) => RoomItemType.ASSET_LINKED,
            (true, true) => RoomItemType.ASSET_LINKED_AND_VARIATIVE,
        },
        nextItems = thing.variants.ConvertAll(variant => variant.pictures[0].id),
        variantIconPosition = room.toWorld(thing.icon[0], thing.icon[1]),
        isVariantPopupAtop = thing.variants[0].pictures.Average(picture => picture.y) > LOWEST_ABOVE_THE_CHOOSER,
        renderType = thing.variants.Exists(variant => variant.animated) ? RoomItemRenderType.Animated : RoomItemRenderType.Static,
        itemReward = thing.reward,
        isFavorite = thing.favourite,
        isSpecial = thing.special,
        useCustomIcons = thing.variants.Index().Where(x => x.Item.icon != null).ToDictionary(x => x.Index, _ => true),
    };

    private static IEnumerable<RoomItemConfig> chainOf(
        RoomSource.Thing thing, RoomSource.Variant variant, RoomItemConfig asset, List<string> afterwards)
    {
        // Each link is listed by its first picture only. The first link has to begin with
        // pictures[0], because that is the id assetOf points to.
        var links = thing.linksOf(variant);
        // The variants of a thing share the same afterwards, so whichever is taken, the path joins
        // again at the next thing or box.
        return links.Select((link, at) => new RoomItemConfig
        {
            id = link[0].id,
            name = link[0].picture,
            itemType = RoomItemType.SPRITE,
            nextItems = at + 1 < links.Count ? [links[at + 1][0].id] : afterwards,
            renderType = variant.animated ? RoomItemRenderType.Animated : RoomItemRenderType.Static,
            variativeItemPrice = variant.price,
            unlockAnimationPopupTop = variant.animated && asset.isVariantPopupAtop,
        });
    }
}
