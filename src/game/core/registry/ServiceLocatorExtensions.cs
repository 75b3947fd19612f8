using System.Reflection;

namespace Velmora.Game.Core.Registry;

/// <summary>Filling objects from a registry, and waiting for several services at once.</summary>
public static class ServiceLocatorExtensions
{
    /// <summary>
    /// Fills the marked fields of an object, then runs its marked method. Private members of base classes don't take
    /// part: a base class that wants its fields filled makes them protected.
    /// </summary>
    public static T injectFields<T>(this IServiceLocator serviceLocator, T service) where T : notnull
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var type = service.GetType();

        foreach (var field in type.GetFields(all))
            if (field.IsDefined(typeof(InjectFromServiceLocatorAttribute)))
                field.SetValue(service, serviceLocator.getService(field.FieldType));

        type.GetMethods(all)
            .FirstOrDefault(method => method.IsDefined(typeof(OnFieldsInjectedAttribute), inherit: true))
            ?.Invoke(service, BindingFlags.DoNotWrapExceptions, null, null, null);
        return service;
    }

    /// <summary>A new object, filled from the registry.</summary>
    public static T createWithInjection<T>(this IServiceLocator serviceLocator) where T : notnull, new() =>
        serviceLocator.injectFields(new T());

    /// <summary>Removes the service stored under T; an error when there is none.</summary>
    public static void unregisterService<T>(this IServiceLocator serviceLocator) =>
        serviceLocator.unregisterService(serviceLocator.getService<T>());

    /// <summary>Removes the service stored under T and says whether there was one.</summary>
    public static bool tryToUnregisterService<T>(this IServiceLocator serviceLocator)
    {
        if (!serviceLocator.hasService<T>())
            return false;
        serviceLocator.unregisterService(serviceLocator.getService<T>());
        return true;
    }

    /// <summary>The service stored under T, now or as soon as it is registered.</summary>
    public static Task<T> awaitServiceAsync<T>(this IServiceLocator serviceLocator)
    {
        var found = new TaskCompletionSource<T>();
        serviceLocator.waitService<T>(service => found.TrySetResult(service));
        return found.Task;
    }

    public static Task<(T1, T2)> waitServicesAsync<T1, T2>(this IServiceLocator serviceLocator)
    {
        var found = new TaskCompletionSource<(T1, T2)>();
        serviceLocator.waitServices<T1, T2>((s1, s2) => found.TrySetResult((s1, s2)));
        return found.Task;
    }

    public static Task<(T1, T2, T3)> waitServicesAsync<T1, T2, T3>(this IServiceLocator serviceLocator)
    {
        var found = new TaskCompletionSource<(T1, T2, T3)>();
        serviceLocator.waitServices<T1, T2, T3>((s1, s2, s3) => found.TrySetResult((s1, s2, s3)));
        return found.Task;
    }

    public static Task<(T1, T2, T3, T4)> waitServicesAsync<T1, T2, T3, T4>(this IServiceLocator serviceLocator)
    {
        var found = new TaskCompletionSource<(T1, T2, T3, T4)>();
        serviceLocator.waitServices<T1, T2, T3, T4>((s1, s2, s3, s4) => found.TrySetResult((s1, s2, s3, s4)));
        return found.Task;
    }

    /// <summary>
    /// Calls back once all services are there: before this returns, or inside the registration that completes the set.
    /// Each type is waited for only when those before it are there.
    /// </summary>
    public static void waitServices<T1, T2>(this IServiceLocator serviceLocator, Action<T1, T2> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitService<T2>(s2 => callback(s1, s2)));

    public static void waitServices<T1, T2, T3>(this IServiceLocator serviceLocator, Action<T1, T2, T3> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitServices<T2, T3>((s2, s3) => callback(s1, s2, s3)));

    public static void waitServices<T1, T2, T3, T4>(
        this IServiceLocator serviceLocator, Action<T1, T2, T3, T4> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitServices<T2, T3, T4>((s2, s3, s4) => callback(s1, s2, s3, s4)));

    public static void waitServices<T1, T2, T3, T4, T5>(
        this IServiceLocator serviceLocator, Action<T1, T2, T3, T4, T5> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitServices<T2, T3, T4, T5>((s2, s3, s4, s5) => callback(s1, s2, s3, s4, s5)));

    public static void waitServices<T1, T2, T3, T4, T5, T6>(
        this IServiceLocator serviceLocator, Action<T1, T2, T3, T4, T5, T6> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitServices<T2, T3, T4, T5, T6>((s2, s3, s4, s5, s6) => callback(s1, s2, s3, s4, s5, s6)));

    public static void waitServices<T1, T2, T3, T4, T5, T6, T7>(
        this IServiceLocator serviceLocator, Action<T1, T2, T3, T4, T5, T6, T7> callback) =>
        serviceLocator.waitService<T1>(s1 =>
            serviceLocator.waitServices<T2, T3, T4, T5, T6, T7>((s2, s3, s4, s5, s6, s7) => callback(s1, s2, s3, s4, s5, s6, s7)));
}
