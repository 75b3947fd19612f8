using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Packages;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Screens.Variants;
using Velmora.Rooms;

namespace Velmora.Check;

/// <summary>Checks the sources of the rooms, their texts, and the templates that the build has made of them.</summary>
internal static class RoomsCheck
{
    public static IEnumerable<string> run(World world, AssetCheck check, StoryCheck stories)
    {
        var sources = new RoomSources(AssetFolder.find());
        var configs = new EmbeddedConfigProvider();
        var problems = sources.problems.ConvertAll(problem => $"{problem.file}: {problem.text}");
        foreach (var room in sources.rooms)
        {
            problems.AddRange(missingIn(room, configs).Select(text => $"{RoomSources.FOLDER}/{room.name}: {text}"));
            var package =
                ContentPackageFormat.read(File.ReadAllBytes(Path.Combine(BuiltInContent.made, RoomBuild.fileOf(room, room.assetId))));
            package.mount();
            stories.things = [.. room.boxes.Select(box => box.id), .. room.things.SelectMany(thing => new[] { thing.id, thing.name })];
            problems.AddRange(check.run(world, package));
        }
        return problems;
    }

    private static IEnumerable<string> missingIn(RoomSource room, IConfigProvider configs)
    {
        var listed = configs.getConfig<Game.Rooms.Scene.Data.RoomsConfig>().getRoom(room.id)!;
        var lines = new[] { listed.characters.left, listed.characters.right }.SelectMany(
            character => new[] { character.dialog, character.dialog2 });
        var titles = room.things.Where(thing => thing.variants.Count > 1).Select(thing => RoomItemVariantsPopup.TITLE_KEY + thing.name);
        foreach (var key in lines.Where(key => key != "").Concat(titles).Concat([listed.header, listed.description]))
            if (!configs.getConfig<LocalizationConfig>().hasString(key))
                yield return $"there is no text {key}";
        if (listed.rewardId != 0 && configs.getConfig<RewardsConfig>().getReward(listed.rewardId) == null)
            yield return $"there is no reward {listed.rewardId}";
    }
}
