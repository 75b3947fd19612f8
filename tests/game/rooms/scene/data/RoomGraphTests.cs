using Velmora.Game.Core.Json;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Xunit;
using static Velmora.Game.Rooms.Scene.Data.RoomConfigHelper;

namespace Velmora.Tests.Game.Rooms.Scene.Data;

public sealed class RoomGraphTests
{
    // The first box holds furniture with two chains of two pictures, then a plain one; the second a favourite with two looks.
    private readonly RoomConfig _room = JsonMapper.read<RoomConfig>("""
        {"rootNodeId": "box_1", "items": [
          {"id": "box_2", "itemType": 4, "nextItems": ["asset_3"]},
          {"id": "box_1", "itemType": 4, "nextItems": ["asset_1"]},
          {"id": "asset_1", "itemType": 8, "nextItems": ["sprite_1", "sprite_3"]},
          {"id": "sprite_1", "itemType": 1, "nextItems": ["sprite_2"]}, {"id": "sprite_2", "itemType": 1, "nextItems": ["asset_2"]},
          {"id": "sprite_3", "itemType": 1, "nextItems": ["sprite_4"]}, {"id": "sprite_4", "itemType": 1, "nextItems": ["asset_2"]},
          {"id": "asset_2", "itemType": 5, "nextItems": ["box_2"], "useCustomIcons": null},
          {"id": "asset_3", "itemType": 6, "renderType": 1, "isFavorite": true, "nextItems": ["sprite_5", "sprite_6"]},
          {"id": "sprite_5", "itemType": 1, "nextItems": []}, {"id": "sprite_6", "itemType": 1, "renderType": 1, "variativeItemPrice": 3}]}
        """);

    [Theory]
    [InlineData("", "box_1")]
    [InlineData("box_1", "asset_1 asset_2")]
    [InlineData("box_1 asset_1", "asset_2")]
    [InlineData("box_1 asset_1 asset_2", "box_2")]
    [InlineData("box_1 asset_1 asset_2 box_2 asset_3", "")]
    [InlineData("box_1 asset_2 box_2", "asset_1 asset_2")]
    public void itemsOpenInTheirOrder(string open, string next) =>
        Assert.Equal(next, string.Join(' ', getNextOpenItems(getLastOpenItem(saveWith(open), _room), _room)));

    [Fact]
    public void variantsAreTheEndsOfTheirChains()
    {
        Assert.Equal("sprite_2 sprite_4", ids(getLastAssetItems(item("asset_1"), _room)));
        Assert.Equal("asset_2", ids(getLastAssetItems(item("asset_2"), _room)));
        Assert.Equal("sprite_3 sprite_4", ids(getSpritesInALink(item("asset_1"), _room, 1)));
        Assert.Empty(getSpritesInALink(item("asset_1"), _room, 2));
        Assert.Equal([VariativeItemPrice.FREE, VariativeItemPrice.ITEM_3],
            getLastAssetItems(item("asset_3"), _room).Select(x => x.variativeItemPrice));
    }

    [Fact]
    public void boxesKnowTheirFurnitureAndItsNeighbours()
    {
        Assert.Equal(["asset_1", "asset_2"], getSortedAssets("box_1", _room));
        Assert.Equal(("box_2", "", 2, -1), (getBoxIdForAsset("asset_3", _room), getBoxIdForAsset("sprite_1", _room),
            getAssetOrder("asset_3", _room), getAssetOrder("box_1", _room)));
        Assert.Equal(("asset_2", "box_2"),
            (getNextBoxOrAssetItem(item("asset_1"), _room)?.id, getNextAssetItem(item("asset_2"), _room)?.id));
        Assert.Null(getPreviousBoxItem(item("box_1"), _room));
        Assert.Equal([2], new RoomProgression(_room, saveWith("")).getBoxIndexWithFavoriteItem());
        Assert.Equivalent(new { aa = 1, da = 3, tb = 2 }, getMetadata(_room));
    }

    [Fact]
    public void aSaveIsFittedToAChangedRoomButNeverToAnEmptyOne()
    {
        var save = saveWith("box_1 asset_1 asset_2 asset_9", variant: 1);
        compare(new RoomConfig(), save);
        Assert.Equal(4, save.openItems!.Count);
        save.isFullyOpen = true;
        compare(_room, save);
        Assert.Equal("asset_1:1 asset_2:0 asset_3:0 box_1:0 box_2:0",
            string.Join(' ', save.openItems.Select(x => $"{x.Key}:{x.Value}").Order()));
        Assert.Equal(1, save.favoriteItems);
    }

    [Theory]
    [InlineData("box_1 asset_1", 1, "asset_1 box_1 box_2")]
    [InlineData("box_1 asset_1", 2, "asset_1 box_1")]
    [InlineData("", 1, "")]
    public void boxesThatARoomIsGivenLaterBelongToWhoeverHadBegunIt(string open, int boxes, string then)
    {
        var save = saveWith(open);
        save.totalBoxAmount = boxes;
        compare(_room, save);
        Assert.Equal(then, string.Join(' ', save.openItems!.Keys.Order()));
    }

    [Fact]
    public void aVariantIsBoughtOnceAndHelpersAreNotWritten()
    {
        var save = new RoomSave();
        Assert.Equal([true, false, true], new[] { 1, 1, 2 }.Select(variant => save.addBoughtItem("asset_3", 5, variant)));
        Assert.DoesNotContain("ViewedItems", JsonMapper.write(save));
        Assert.DoesNotContain("roomCompleted", JsonMapper.write(save));
    }

    [Fact]
    public void aRoomThatIsBegunAnewKeepsOnlyItsNumberAndItsBoxes()
    {
        var save = JsonMapper.read<RoomSave>("""
            {"i": 4, "fo": true, "oi": {"box_1": 0}, "vi": ["asset_1"], "bi": [{"i": "asset_3", "p": 5, "v": 1}], "sisd": [{"id": "asset_2", "index": 1}], "ft": true, "fi": 2, "ba": 3, "tb": 5, "sl": true, "ds": true}
            """);
        Assert.Equal((true, true, true, true),
            (save.inProgress, save.dialogsShown, save.isBought("asset_3", 1), save.isSpecialItemUnlocked(1)));
        save.resetProgress();
        Assert.Equal("""{"i":4,"fo":false,"oi":{},"bi":[],"sisd":[],"vi":[],"ft":false,"fi":0,"ba":3,"tb":5,"inProgress":false,"dialogsShown":false}""", JsonMapper.write(save));
    }

    [Fact]
    public void whoDescribesARoomFindsFreeNumbersAndRelinksItems()
    {
        Assert.Equal([7, -1, -1, -1], new[] { "box_7", "sprite_chair_2", "box_x", "box" }.Select(_room.getItemIdIndex));
        Assert.Equal(12, _room.getMaxItemIndex());
        Assert.Equal("sprite_2 sprite_4", ids(_room.getParents(item("asset_2"))));
        item("asset_1").reconnect(item("sprite_1"), item("box_2"));
        Assert.Equal(["sprite_3", "box_2"], item("asset_1").nextItems);
    }

    private static RoomSave saveWith(string open, int variant = 0) =>
        new() { openItems = open.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToDictionary(id => id, _ => variant) };

    private static void compare(RoomConfig room, RoomSave save)
    {
        var handler = new RoomSaveConfigHandler();
        handler.init(room, save);
        handler.compare();
    }

    private static string ids(IEnumerable<RoomItemConfig> items) => string.Join(' ', items.Select(x => x.id));

    private RoomItemConfig item(string id) => _room.getItemById(id)!;
}
