using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework.Status;

/// <summary>Asks how every live event stands for this player.</summary>
public sealed class GetEventsStatusCommand(string deviceId, int currentLevel)
    : SerializableServerCommand<GetEventsStatusCommand.Response>(name, deviceId)
{
    public const string name = "getEventsStatus";

    public readonly int currentLevel = currentLevel;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            [OmitNull] public List<Event> events = [];

            /// <summary>Seconds until the server's day ends.</summary>
            public int timeTillMidnight;

            public Event? getEventData(GameEventType gameEvent) => events.Find(one => one.getEventType() == gameEvent);
        }
    }

    public sealed class Event
    {
        public int eventType;
        public bool available;
        public bool joined;
        public bool completed;
        public bool activated;
        public int timeToNextEvent;
        public int id;

        /// <summary>Whether it has opened for the player since they picked this round's events.</summary>
        public bool justOpened;

        public GameEventType getEventType() => (GameEventType)eventType;
    }
}
