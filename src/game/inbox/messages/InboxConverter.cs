using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Inbox.Messages;

/// <summary>
/// Reads a message as the record that its type names, and one of a type that only a newer version knows as one without a type of
/// its own, which keeps it for that. One that can't be read becomes null, so that the others of its list still are.
/// </summary>
public sealed class InboxConverter : JsonConverter
{
    private static readonly IReadOnlyDictionary<InboxMessageTypes, Type> _records = new Dictionary<InboxMessageTypes, Type>
    {
        [InboxMessageTypes.GLOBAL_MESSAGE] = typeof(GlobalInboxMessage),
        [InboxMessageTypes.GROUP_LIVES_REWARD] = typeof(GroupLivesRewardMessage),
        [InboxMessageTypes.RESOURCES_GIFT] = typeof(ResourcesGiftMessage),
        [InboxMessageTypes.INVENTORY] = typeof(InventoryMessage),
        [InboxMessageTypes.DEVELOPERS_MESSAGE] = typeof(DevelopersMessage),
        [InboxMessageTypes.ADMIN_GROUP_MESSAGE] = typeof(AdminGroupMessage),
        [InboxMessageTypes.GROUP_TICKETS_REWARD] = typeof(GroupTicketsRewardMessage),
        [InboxMessageTypes.GROUP_ANIMATION_CREDITS_REWARD] = typeof(GroupAnimationCreditsRewardMessage),
        [InboxMessageTypes.CLUB_NEWS_MESSAGE] = typeof(ClubNewsMessage),
    };

    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(InboxMessage);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (JToken.Load(reader) is not JObject json || json["type"] is not { } type)
            return null;
        if (!int.TryParse(type.ToString(), out var number) || !_records.TryGetValue((InboxMessageTypes)number, out var record))
        {
            Log.error($"Try to deserialize unknown inbox message with type : {type} Plase add inbox deserializer to InboxConverter");
            record = typeof(InboxMessage);
        }
        try
        {
            return JsonMapper.read(json, record);
        }
        catch (JsonException error)
        {
            Log.error($"[{nameof(InboxConverter)}] {error.Message}");
            return null;
        }
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
