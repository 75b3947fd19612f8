namespace Velmora.Game.Core.Registry;

/// <summary>Where the game's services find each other. Each is stored under a type, as a rule its interface.</summary>
public interface IServiceLocator : IDisposable
{
    /// <summary>The service stored under T; an error when there is none.</summary>
    T getService<T>();

    /// <summary>The service stored under a type that is only known at run time.</summary>
    object? getService(Type serviceType);

    /// <summary>Stores a service under T and calls everyone who waited for it; an error when T is taken.</summary>
    void registerService<T>(T serviceToReg);

    /// <summary>Removes the entry of T, whatever object it holds, without disposing it.</summary>
    void unregisterService<T>(T serviceToUnreg);

    /// <summary>Whether T has an entry.</summary>
    bool hasService<T>();

    /// <summary>
    /// Calls back with the service at once when it is there. Otherwise calls back at every later registration of T,
    /// which is how a long-lived object follows a service that each level registers anew.
    /// </summary>
    void waitService<T>(Action<T>? callback);
}
