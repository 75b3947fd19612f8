/*
 * Goes through one room's source and yields sentences for the rules it breaks. problemsOf joins
 * the checks of the room, its ids, pictures and palettes with those of each box and thing, whose
 * sentences get the id in front. The checks are lazy and run only as the result is walked through.
 * RoomDescription relies on several of these rules, as it takes icon[0], variants[0] and
 * pictures[0] without looking.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Rooms;

/// <summary>Says what is wrong in the source of a room.</summary>
public static class RoomCheck
{
    /// <summary>So many things can float over an open box.</summary>
    private const int MOST_THINGS_IN_A_BOX = 5;

    private const int MOST_VARIANTS = 5;

    /// <summary>
    /// Clicks that remarks and gifts may take when a box is opened, since a prize can have paid for it just before,
    /// and the player wants to go on to the next level.
    /// </summary>
    private const int MOST_CLICKS = 3;

    private const int CLICKS_OF_A_GIFT = 2;

    /// <summary>The width of the bubble that a palette floats in, in pixels of the canvas.</summary>
    private const float BUBBLE = 112;

    /// <summary>How far below a bubble hangs the price of what would move.</summary>
    private static readonly Vector2 _price = new(0, 97);

    public static IEnumerable<string> problemsOf(RoomSource room, RoomSources sources) =>
        ofRoom(room, sources).Concat(ofIds(room)).Concat(ofPictures(room, sources)).Concat(ofPalettes(room))
            .Concat(room.boxes.SelectMany(box => ofBox(box).Concat(ofRemarks(room, box)).Select(text => $"{box.id} {text}")))
            .Concat(room.things.SelectMany(thing => ofThing(thing).Select(text => $"{thing.id} ({thing.name}) {text}")));

    private static IEnumerable<string> ofRoom(RoomSource room, RoomSources sources)
    {
        if (room.id < 1 || room.version < 1)
            yield return "a room needs an id and a version, both from 1 on";
        // Comparing the names keeps the room from being found as its own twin.
        if (sources.rooms.Find(other => other.id == room.id && other.name != room.name) is { } twin)
            yield return $"the id {room.id} is that of {twin.name}";
        if (sources.rooms.Find(other => other.order == room.order && other.name != room.name) is { } neighbour)
            yield return $"the order {room.order} is that of {neighbour.name}";
        // Opening after 3 rooms needs at least 3 that open after fewer than 3, or the count could
        // not be reached before it. A room with 0 passes.
        if (room.opensAfter > sources.rooms.Count(other => other.opensAfter < room.opensAfter))
            yield return $"it opens after {room.opensAfter} rooms, and fewer come before it";
        // The length comes first, so that size[1] and size[0] exist when they are read. 1080 * 20
        // / 9 is exactly 2400 in whole numbers.
        if (room.size.Length != 2 || room.size[1] != 1080 || room.size[0] < 1080 * 20 / 9)
            yield return "the size must fill the widest window: 1080 high, and at least 2400 wide";
        if (room.boxes.Count == 0)
            yield return "there is no box";
        if (room.things.Count(thing => thing.favourite) > RoomConstants.MAX_PREVIEW_ITEMS)
            yield return $"a card has room for {RoomConstants.MAX_PREVIEW_ITEMS} favourites";
        foreach (var twins in room.things.GroupBy(thing => thing.name).Where(group => group.Count() > 1))
            yield return $"two things are called {twins.Key}";
    }

    private static IEnumerable<string> ofIds(RoomSource room)
    {
        var ids = room.boxes.Select(box => (box.id, kind: RoomConstants.BOX_UNDERLINE_KEY))
            .Concat(room.things.Select(thing => (thing.id, kind: RoomConstants.ASSET_UNDERLINE_KEY)))
            .Concat(room.variants.SelectMany(variant => variant.pictures)
                .Select(picture => (picture.id, kind: RoomConstants.SPRITE_UNDERLINE_KEY)));
        // Keyed by hash, so besides a repeated id it catches two different ids with the same hash.
        // An id of the wrong form is reported and not entered.
        Dictionary<int, string> taken = [];
        foreach (var (id, kind) in ids)
            if (!Regex.IsMatch(id, $"^{kind}[0-9]+$"))
                yield return $"the id \"{id}\" should be {kind} and a number";
            else if (!taken.TryAdd(RoomItemConfig.hashOf(id), id))
                yield return $"the id {id} is taken by {taken[RoomItemConfig.hashOf(id)]}";
        // With three boxes the numbers must be 1, 2 and 3, in any order: box_1, box_2 and box_4
        // give the report that box_3 is missing.
        foreach (var number in Enumerable.Range(1, room.boxes.Count))
            if (!room.boxes.Exists(box => box.id == RoomConstants.BOX_UNDERLINE_KEY + number))
                yield return $"there is no box_{number}: saves tell by the number which boxes have been added since";
    }

    private static IEnumerable<string> ofPictures(RoomSource room, RoomSources sources)
    {
        // Numbered from 1 among the special things alone, as RoomListing numbers the pictures of
        // their levels, so the two must stay alike.
        var keepsakes = room.things.Where(thing => thing.special).Select((_, at) => $"special_{at + 1}");
        var needed = room.pictureNames.Concat(["card_background", "preview", "blueprint_1"])
            .Concat(keepsakes).Concat(RoomListing.picturesOfCard(room));
        return needed.Where(name => sources.find(room, name) == null).Select(name => $"there is no picture {name}");
    }

    private static IEnumerable<string> ofPalettes(RoomSource room)
    {
        // Takes each pair once, by looking only at later things. A distance of exactly 112 passes.
        // A moving thing at (500, 400) also claims (500, 497) for its price, so another with a
        // palette at (500, 560) is reported: they are only 63 apart.
        foreach (var (at, thing) in room.things.Index())
            foreach (var other in room.things.Skip(at + 1))
                if (bubblesOf(thing).Any(one => bubblesOf(other).Any(two => Vector2.Distance(one, two) < BUBBLE)))
                    yield return $"the palettes of {thing.name} and {other.name} cover each other: move an \"icon\"";
    }

    /// <summary>Where a thing has something to press, or a price, once the player changes furniture.</summary>
    private static IEnumerable<Vector2> bubblesOf(RoomSource.Thing thing)
    {
        var isMoving = thing.variants.Exists(static variant => variant.animated);
        // A single still variant leaves nothing to choose, so it claims no place. A missing icon
        // is passed over here, since ofThing reports it.
        if (thing.icon.Length != 2 || thing.variants.Count < 2 && !isMoving)
            yield break;
        var place = new Vector2(thing.icon[0], thing.icon[1]);
        yield return place;
        if (isMoving)
            yield return place + _price;
    }

    private static IEnumerable<string> ofBox(RoomSource.Box box)
    {
        if (box.at.Length != 2)
            yield return "needs a place: \"at\": [x, y]";
        // An enum can hold a number that has no name, so the value itself is tested.
        if (!Enum.IsDefined(box.price))
            yield return "has a price class outside 0 to 20";
        if (box.things.Count is 0 or > MOST_THINGS_IN_A_BOX)
            yield return $"must hold 1 to {MOST_THINGS_IN_A_BOX} things";
        // Its neighbours could be taken out while the keepsake waits for its level, and things open in their order only.
        if (box.things.Count > 1 && box.holdsKeepsake)
            yield return "holds a keepsake, which needs a box of its own";
    }

    private static IEnumerable<string> ofRemarks(RoomSource room, RoomSource.Box box)
    {
        // A remark counts 1 and a gift 2: a favourite with one remark takes 3 and passes, with two
        // it takes 4 and is reported.
        var clicks = box.things.Sum(thing => (thing.favourite ? CLICKS_OF_A_GIFT : 0) + remarksOn(thing, room));
        if (clicks > MOST_CLICKS)
            yield return $"takes {clicks} clicks for remarks and gifts, and {MOST_CLICKS} are the most";
    }

    /// <summary>
    /// Counts the Say elements directly under the states named after the thing; a room without a
    /// story gives 0.
    /// </summary>
    private static int remarksOn(RoomSource.Thing thing, RoomSource room) => room.story?.Elements("state")
        .Where(state => state.Attribute("name")?.Value == thing.name).Sum(static state => state.Elements("Say").Count()) ?? 0;

    /// <summary>
    /// The rules are tested one after another without stopping, so one thing can give several
    /// sentences. Exactly one of animated and free must hold for each variant: a still one with a
    /// price is reported, and so is a moving one without.
    /// </summary>
    private static IEnumerable<string> ofThing(RoomSource.Thing thing)
    {
        if (thing.icon.Length != 2)
            yield return "needs a place for its palette: \"icon\": [x, y]";
        if (thing.variants.Count is 0 or > MOST_VARIANTS || thing.variants.Exists(variant => variant.pictures.Count == 0))
            yield return $"needs 1 to {MOST_VARIANTS} variants, each with a picture";
        // With a linkLength of 2 a still variant needs exactly 2 pictures, while an animated one
        // may have 2 or more.
        if (thing.variants.Exists(variant => variant.animated
            ? variant.pictures.Count < thing.linkLength
            : variant.pictures.Count != thing.linkLength))
            yield return "has variants whose chains are not equally long";
        // Matches only if another variant follows; a thing whose sole variant is animated passes
        // this rule.
        if (thing.variants is [{ animated: true }, _, ..])
            yield return "comes out of its box as its first variant, so that can't be the one that is paid for";
        // A room is complete when as many variants are bought as it has things that move.
        if (thing.variants.Count(variant => variant.animated) > 1
            || thing.variants.Exists(variant => variant.animated == (variant.price == VariativeItemPrice.FREE)))
            yield return "may have one animated variant, and that alone has a price";
        if (thing.variants.Exists(variant => !Enum.IsDefined(variant.price)) || !Enum.IsDefined(thing.reward))
            yield return "has a price class outside 0 to 20, or a reward outside 0 to 5";
        if (thing.variants.Exists(variant => variant.animated && variant.icon == null))
            yield return "needs an icon for its animated variant";
        // One picture with a move is enough; the others of an animated variant may rest.
        if (thing.variants.Exists(variant => variant.animated != variant.pictures.Exists(picture => picture.move != null)))
            yield return "must have moves in its animated variant, and only there";
        // A picture without a move doesn't match. RoomMotions spreads its keys over the seconds,
        // so at 0 they would all fall on one moment.
        if (thing.variants.SelectMany(variant => variant.pictures).Any(picture => picture.move is { seconds: <= 0 }))
            yield return "has a move that takes no time";
    }
}
