/*
 * Resets events for the tester by a server call, followed where needed by clearing what the device
 * holds and by asking for the events' status again. Some resets are written out here, and others
 * are handed to a reseter that the service locator creates. The steps are awaited in order, so a
 * server call that throws leaves the later device steps undone.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Seahorse;
using Velmora.Game.Events.Stars;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Events;

/// <summary>Takes a tester out of each event, on the server and on the device. An event that doesn't run for them is as good as reset.</summary>
internal static class EventResets
{
    /// <summary>
    /// The resets run side by side. The task ends when the last one has, and fails if any of them
    /// did.
    /// </summary>
    public static Task all() => Task.WhenAll(starRush(), birdieBounty(), designersCup(), islandQuest(), kittyRise(), seahorse());

    public static async Task starRush()
    {
        await service<IStarRushDataRequester>().resetAsync();
        await requestStatus();
    }

    public static async Task birdieBounty()
    {
        await askToReset(new ResetBirdieBountyCommand(deviceId));
        await requestStatus();
        // Clears the player's own record as well as the data held by the service, since either
        // alone would leave the other with the old progress.
        player.birdieBountyData.clear();
        service<IBirdieBountyDataSetter>().setData(BirdieBountyData.Empty);
    }

    public static async Task seahorse()
    {
        await askToReset(new ResetSeahorseEventCommand(deviceId));
        // The device's data is emptied before the status is asked for, so whatever reacts to the
        // new status finds the seahorse event already reset.
        service<ISeahorseDataSetter>().setData(SeahorseData.Empty);
        service<ISeahorseRaceUserDataProvider>().reset();
        await requestStatus();
    }

    /// <summary>
    /// A reseter is created for each call, so nothing is carried over from an earlier reset.
    /// </summary>
    public static Task kittyRise() => GameSession.getServiceLocator().createWithInjection<KittyRiseEventReseter>().reset();

    public static Task islandQuest() => GameSession.getServiceLocator().createWithInjection<IslandQuestEventReseter>().reset();

    public static Task designersCup() => GameSession.getServiceLocator().createWithInjection<DesignersCupEventReseter>().resetAsync();

    public static async Task starsEvent()
    {
        await service<IStarsEventReseter>().resetAsync();
        // Told only after the reset has succeeded, and before the new status is requested.
        service<IStarsEventController>().onStarsEventCleared();
        await requestStatus();
    }

    /// <summary>
    /// Names ACTION_IS_NOT_AVAILABLE as an answer to put up with, so that resetting an event that
    /// isn't running doesn't count as a failure.
    /// </summary>
    public static Task askToReset(BaseServerCommand command) =>
        service<ICommandSender>().askAsync<BaseResponse>(command, ClientServerAPICodes.StatusCode.ACTION_IS_NOT_AVAILABLE);

    private static Task requestStatus() => service<IEventsStatusRequester>().requestAsync();
}
