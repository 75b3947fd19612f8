using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Server.Content;

namespace Velmora.Server.Events;

/// <summary>From which level on each event is played, as the configuration that the games get says.</summary>
public sealed class EventUnlocks(ServerContent content)
{
    private readonly FeatureUnlockConfig _config = content.configs.FirstOrDefault(static file => file.name == "featureUnlock") is { } file
        ? JsonMapper.read<FeatureUnlockConfig>(file.json.ToString())
        : new FeatureUnlockConfig();

    /// <summary>An event opens with the level after the one that the configuration names.</summary>
    public bool isUnlocked(GameEventType type, int level) => type switch
    {
        GameEventType.StarsEvent => _config.starsEventStatus && _config.starsEvent < level,
        GameEventType.StarsEventForBegginers => _config.starsEventForBeginnerStatus && _config.starsEventForBeginner < level,
        GameEventType.ClubQuest => _config.clubQuestStatus && _config.groups < level,
        GameEventType.DesignersCup => _config.designersCupStatus && _config.designersCup < level,
        GameEventType.KittyRise => _config.kittyRiseStatus && _config.kittyRise < level,
        GameEventType.ClubChallenge => _config.clubChallengeStatus && _config.clubChallange < level,
        GameEventType.Seahorse => _config.seaHorseStatus && _config.seaHorse < level,
        GameEventType.IslandQuest => _config.islandQuestStatus && _config.islandQuest < level,
        GameEventType.StarRush => _config.starRushStatus && _config.starRush < level,
        GameEventType.BirdieBounty => _config.birdieBountyStatus && _config.birdieBounty < level,
        _ => throw new ArgumentException($"Nothing says when {type} opens"),
    };
}
