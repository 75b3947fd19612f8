/*
 * Awaits a task and, where it ends in a ServerResponseException, logs the message and shows it in
 * an error popup; other exceptions reach the caller.
 */
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Framework.Testers;

/// <summary>Shows a tester what the server has refused.</summary>
public static class Refusals
{
    public static async Task tell(Task sequence)
    {
        try
        {
            await sequence;
        }
        catch (ServerResponseException error)
        {
            Log.warning(error.Message);
            EventStage.popups.showPopup<ErrorPopup>()?.setText(error.Message);
        }
    }
}
