using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Generator.Commands;

/// <summary>Gives the player the generator of a pack.</summary>
public sealed class CreateGeneratorCommand(string deviceId, int id, string? purchaseId = null)
    : SerializableServerCommand<GetGeneratorCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "createGenerator";

    /// <summary>The place of the pack in the configuration, from 1.</summary>
    public readonly int id = id;

    /// <summary>The store's name for the payment; none for a tester's generator.</summary>
    [OmitNull] public readonly string? purchaseId = purchaseId;
}
