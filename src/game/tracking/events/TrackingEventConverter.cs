/*
 * Restores stored events whose class is known only from a number in their JSON. ReadJson loads the
 * object, looks the number up in classOf, makes an empty instance of that class and lets the
 * serializer populate it. Writing is left to the serializer's normal way. Anything that can't be
 * matched to a class comes back as null, so callers must expect nulls among the events.
 */
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Game.Tracking.Events;

/// <summary>Reads a stored event back into the class that its type names.</summary>
public sealed class TrackingEventConverter : JsonConverter
{
    public const string TypeKey = "type";

    /// <summary>
    /// False makes Json.NET pass over this converter when writing, so WriteJson can stay empty.
    /// </summary>
    public override bool CanWrite => false;

    /// <summary>
    /// The match is exact: only values declared as TrackingEvent come here, and those declared as a
    /// concrete event class are read in the normal way.
    /// </summary>
    public override bool CanConvert(Type objectType) => objectType == typeof(TrackingEvent);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // Load takes the whole value off the reader first, so even after a null the reader stands
        // where the next event can be read. Json.NET holds whole numbers as long; a missing type
        // or one stored as text ends here without a log entry.
        if (JToken.Load(reader) is not JObject stored || stored[TypeKey] is not JValue { Value: long type })
            return null;
        if (classOf((TrackingEventType)type) is not { } eventClass)
        {
            Log.error("Try to deserialize unknown tracking event type : " + type);
            return null;
        }
        // A constructor would stamp it anew, and asks for records that are long gone.
        var restored = RuntimeHelpers.GetUninitializedObject(eventClass);
        // Field initialisers have not run either: a list absent from the JSON is null, not empty.
        // Constructor parameters that a class keeps for later are unset too, such as levelData in
        // LevelEvent, so a restored event is not fit to be filled again.
        serializer.Populate(stored.CreateReader(), restored);
        return restored;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
    }

    /// <summary>
    /// A new event class needs its line here, or its stored events are logged as unknown and read
    /// as null.
    /// </summary>
    private static Type? classOf(TrackingEventType type) => type switch
    {
        TrackingEventType.LEVEL => typeof(LevelEvent),
        TrackingEventType.USER => typeof(UserEvent),
        TrackingEventType.PURCHASE => typeof(PurchaseEvent),
        TrackingEventType.DEVICE_INFO => typeof(DeviceEvent),
        TrackingEventType.RATE_EVENT => typeof(RateEvent),
        TrackingEventType.COINS_GAINED => typeof(CoinsGainedEvent),
        TrackingEventType.COINS_SPENT => typeof(CoinsSpentEvent),
        TrackingEventType.CRYSTALS_GAINED => typeof(CrystalsGainedEvent),
        TrackingEventType.CRYSTALS_SPENT => typeof(CrystalsSpentEvent),
        TrackingEventType.PROGRESSION => typeof(ProgressionEvent),
        TrackingEventType.ROOM_PROGRESSION => typeof(RoomProgressionEvent),
        TrackingEventType.LIVES_CHANGED => typeof(LivesChangedEvent),
        TrackingEventType.REWARD_APPLIED => typeof(RewardAppliedEvent),
        TrackingEventType.BONUS_CREDITS_SPENT => typeof(BonusCreditsSpentEvent),
        TrackingEventType.ANIMATION_CREDITS_SPENT => typeof(AnimationCreditsSpentEvent),
        TrackingEventType.APPLE_FB_LOGIN => typeof(AppleFbLoginEvent),
        TrackingEventType.LOADING_STEP => typeof(LoadingStepEvent),
        TrackingEventType.APPLE_SEARCH_ADS_ATTRIBUTION => typeof(AppleSearchAdsAttributionEvent),
        TrackingEventType.VISIT_AOO_EVENT => typeof(VisitShopEvent),
        TrackingEventType.TICKETS_SPENT => typeof(TicketsSpentEvent),
        TrackingEventType.TICKETS_GAINED => typeof(TicketsGainedEvent),
        TrackingEventType.TAP_LOBBY_ANIMANL_ICON => typeof(TapLobbyAnimalIconEvent),
        TrackingEventType.ROOM_ICON_TAP => typeof(RoomIconTapEvent),
        TrackingEventType.HAPTIC_SUPPORT => typeof(HapticSupportEvent),
        TrackingEventType.ROOM_RATE => typeof(RoomRateEvent),
        TrackingEventType.TAP_UI_ITEM => typeof(TapUIItemEvent),
        TrackingEventType.FIRST_ROOOM_SELECTED_EVENT => typeof(FirstRoomSelectedEvent),
        _ => null,
    };
}
