using Newtonsoft.Json;
using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc cref="IClubQuestStatusRequester"/>
public sealed class ClubQuestDataRequester : EventDataRequester<ClubQuestData>, IClubQuestStatusRequester
{
    [InjectFromServiceLocator] private readonly IGroupCommandEvents _groupCommandEvents = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _features = null!;

    public void request(Action<ClubQuestData> received) => request(received, 0);

    public void request(Action<ClubQuestData> received, int debugDelta)
    {
        if (_features.isClubQuestUnlocked())
            send(received, debugDelta).forget();
        else
            received(ClubQuestData.Empty);
    }

    // Each caller gets the reply to its own command, once the holder has it: an earlier one may be from before a win.
    private async Task send(Action<ClubQuestData> received, int debugDelta)
    {
        var data = ClubQuestData.Empty;
        try
        {
            var reply = await ask(new GetGroupQuestStatusCommand(deviceId, debugDelta));
            _groupCommandEvents.receivedResponse(reply);
            data = announce(new ClubQuestData(reply));
        }
        catch (Exception error) when (error is ServerResponseException or JsonException)
        {
            Log.warning($"[{nameof(GetGroupQuestStatusCommand)}] error: {error.Message}");
        }
        received(data);
    }
}
