using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Core;

/// <summary>Checks the club again when the server says that it has changed. In the chat that is left to the chat's own updater.</summary>
public sealed class GroupInfoUpdater : IDisposable
{
    private readonly ICheckGroupStatusLogic _groupStatusLogic;
    private readonly IModel _model;
    private ICommandReceiver? _receiver;

    public GroupInfoUpdater(IServiceLocator serviceLocator, ICheckGroupStatusLogic groupStatusLogic, IModel model)
    {
        (_groupStatusLogic, _model) = (groupStatusLogic, model);
        serviceLocator.waitService<ICommandReceiver>(
            receiver => (_receiver = receiver).addListener(GroupUpdatedCommand.name, onGroupUpdated));
    }

    public void Dispose() => _receiver?.removeListener(GroupUpdatedCommand.name, onGroupUpdated);

    private void onGroupUpdated(string push)
    {
        if (_model.groupsNavigation() is { screenIndex: not GroupScreens.ChatScreen } navigation)
            _groupStatusLogic.check(navigation.leaveStrangersPages, null);
    }
}
