/*
 * Fills the given registry with the game's services at the start.
 */
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Startup;

public interface IServicesInitializer
{
    void initServices(IServiceLocator serviceLocator);
}
