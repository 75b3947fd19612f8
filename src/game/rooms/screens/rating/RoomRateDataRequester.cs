/*
 * Asks the server for the ratings that belong to this device and hands them to RoomRateDataHolder,
 * whose onDataChanged brings them to the cards. The holder is injected, so it has to be registered
 * before this is created.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>Fetches the player's ratings. Without them the cards show no stars, and nothing else is lost.</summary>
public sealed class RoomRateDataRequester
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly RoomRateDataHolder _roomRateDataHolder = null!;

    public async Task updateRatingAsync()
    {
        try
        {
            var reply = await _commandSender.askAsync(new GetYourRoomRatingCommand(_deviceIdentifierProvider.getDeviceId()));
            // A reply without data or rooms leaves the holder as it was; an empty list replaces
            // its ratings with none.
            if (reply.data?.rooms is { } rooms)
                _roomRateDataHolder.setData(new RoomRateData(rooms.Select(static room => (room.roomId, room.rating))));
        }
        catch (ServerResponseException error)
        {
            // Only ServerResponseException ends here; any other exception leaves through the task.
            Log.warning($"[{nameof(RoomRateDataRequester)}] {error.Message}");
        }
    }
}
