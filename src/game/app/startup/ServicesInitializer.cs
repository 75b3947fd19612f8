using Velmora.Game.App.Registry;

namespace Velmora.Game.App.Startup;

/// <summary>Brings the services of the game up.</summary>
public sealed partial class ServicesInitializer
{
    public void initServices(IServiceLocator serviceLocator)
    {
    }
}
