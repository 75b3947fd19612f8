using Velmora.Game.Core.Registry;

namespace Velmora.Game.Net.Transport;

/// <summary>Makes the receiver of the game socket, or the testers' one that fakes messages.</summary>
public static class CommandReceiverFactory
{
    private static readonly Shared<bool> _debugMode = new();

    public static bool debugMode
    {
        get => _debugMode.value;
        set => _debugMode.value = value;
    }

    public static ICommandReceiver create(IServiceLocator serviceLocator) => debugMode
        ? new DebugSocketCommandReceiver()
        : new SocketCommandReceiver(
            serviceLocator.getService<ISocketConnectionProvider>(), serviceLocator.getService<IServerTimestampHolder>());
}
