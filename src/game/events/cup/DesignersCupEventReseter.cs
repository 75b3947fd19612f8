/*
 * Starts a tester's reset without waiting for it, and gives the base class the cup's server
 * command and the clearing of what the client holds.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Cup;

/// <summary>Lets a tester begin the cup again.</summary>
public sealed class DesignersCupEventReseter : EventReseter
{
    [InjectFromServiceLocator] private readonly IDesignersCupDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupRewardClaimer _claimer = null!;

    public void reset() => resetAsync().forget();

    protected override BaseServerCommand createCommand(string deviceId) => new ResetDesignersCupEventCommand(deviceId);

    protected override void forget()
    {
        _dataSetter.setData(DesignersCupData.Empty);
        _playerPersistenceManager.player.designersCup.clear();
        // Payments are noted by edition, so a note left here would keep the same edition from
        // being paid again.
        _claimer.forgetPayments();
    }
}
