using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Tells the server which events the player has picked.</summary>
public sealed class PickEventsCommand(string deviceId, IEnumerable<GameEventType> events)
    : SerializableServerCommand<PickEventsCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "pickEvents";

    public readonly int[] events = [.. events.Select(static type => (int)type)];

    public sealed class Response : BaseResponse
    {
        /// <summary>Missing from servers that learn of a pick by its first request.</summary>
        public Data? data;

        public sealed class Data
        {
            /// <summary>Those that can be played.</summary>
            public List<int>? events;
        }
    }
}
