using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Ends a race whose time ran out while the game was closed, without showing anything.</summary>
public sealed class SeahorseRaceAutoExpireFlow : SeahorseRaceFlow
{
    protected override Task run(SeahorseData race) => complete(race).patiently();
}
