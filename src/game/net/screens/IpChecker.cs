using System.Net;
using System.Text;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Screens;

/// <inheritdoc cref="IIpChecker"/>
/// <remarks>Asks one public service after another; the first lookup that ends answers everyone who waits.</remarks>
/// <param name="services">Addresses that answer with the caller's own address as plain text.</param>
public sealed class IpChecker(IReadOnlyList<string> services) : IIpChecker
{
    private readonly List<Action<IPAddress>?> _callbacks = [];
    private readonly List<Action<string>?> _errorCallbacks = [];

    /// <summary>One that asks the services of the settings.</summary>
    public static IIpChecker create() => new IpChecker(EnvironmentLinks.addresses.IP_SERVICES);

    public void getIp(Action<IPAddress>? onSuccess, Action<string>? onError)
    {
        _callbacks.Add(onSuccess);
        _errorCallbacks.Add(onError);
        lookUp().forget();
    }

    private async Task lookUp()
    {
        var error = "no service is set";
        foreach (var service in services)
        {
            var reply = await Web.get(service);
            if (reply.error != null)
            {
                error = reply.error;
                Log.info($"[IpChecker] : error to get ip by reason : {error}");
                continue;
            }
            var text = Encoding.UTF8.GetString(reply.body);
            Log.info($"[IpChecker] : {text}");
            if (IPAddress.TryParse(text.TrimEnd(), out var address))
            {
                answer(_callbacks, address);
                return;
            }
            error = "error to parse ip : ";
            Log.info($"[IpChecker] {error}");
        }
        answer(_errorCallbacks, error);
    }

    private void answer<T>(List<Action<T>?> waiting, T result)
    {
        var callbacks = waiting.ToArray();
        _callbacks.Clear();
        _errorCallbacks.Clear();
        foreach (var callback in callbacks)
            callback?.Invoke(result);
    }
}
