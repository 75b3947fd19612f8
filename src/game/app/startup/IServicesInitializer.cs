using Velmora.Game.App.Registry;

namespace Velmora.Game.App.Startup;

public interface IServicesInitializer
{
    void initServices(IServiceLocator serviceLocator);
}
