using Velmora.Game.Core.Json;
using Velmora.Game.Events.Kitty;

namespace Velmora.Game.Account.Progress;

/// <summary>One step of the player's way through the kitty rise.</summary>
[KeepsUnknown]
public sealed record KittyRiseHistoryData
{
    public int totalProgression;
    public int lives;
    public int previousLives;
    public int platform;
    public GetKittyRiseCommand.ActionType actionType;
    public int levelsOnPlatform;
}
