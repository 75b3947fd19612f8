namespace Velmora.Game.Core.Registry;

/// <summary>Puts the services and contexts of one feature together.</summary>
public interface ICompositionRoot
{
    void compose(IServiceLocator serviceLocator);
}
