using Velmora.Game.App.Platform;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Screens;

/// <inheritdoc cref="IApplicationLogsSender"/>
/// <remarks>It keeps the newest lines from the start on; once asked, it sends them and every later one.</remarks>
public sealed class ApplicationLogsSender : IApplicationLogsSender, IDisposable
{
    private const int maxLogsCount = 300;
    private const int kMaxCharactersInLog = 2000;
    private const int kLogsChunkSize = 10;

    private readonly World _world = World.current;
    private readonly Queue<string> _logs = new();
    private readonly ICommandSender _commandSender;
    private readonly IDeviceIdentifierProvider _deviceIdentifierProvider;
    private CancellationTokenSource? _sending;

    public ApplicationLogsSender(IServiceLocator serviceLocator)
    {
        _world.log.onLogged += addLog;
        serviceLocator.waitService<ICommandReceiver>(receiver => receiver.addListener(LogsRequestedCommand.name, onLogsRequested));
        _deviceIdentifierProvider = serviceLocator.getService<IDeviceIdentifierProvider>();
        _commandSender = serviceLocator.getService<ICommandSender>();
    }

    public void Dispose()
    {
        _world.log.onLogged -= addLog;
        _sending?.Cancel();
    }

    private static string nameOf(LogKind kind) => kind == LogKind.Info ? "Log" : kind.ToString();

    private void addLog(string message, string stackTrace, LogKind kind)
    {
        // The lines about the sending itself would never come to an end.
        if (message.Contains($"[{SendLogsCommand.name}]") || _world.log.handler is LogHandler filter && !filter.passes(kind))
            return;
        if (_logs.Count > maxLogsCount)
            _logs.Dequeue();
        if (message == "")
            return;
        var line = $"{nameOf(kind)} {message[..Math.Min(message.Length, kMaxCharactersInLog)]}";
        _logs.Enqueue(stackTrace == "" ? line : $"{line}</br>{stackTrace}</br>");
    }

    private void onLogsRequested(string text)
    {
        _sending?.Cancel();
        _sending = new CancellationTokenSource();
        sendAll(_sending.Token).forget();
    }

    private async Task sendAll(CancellationToken token)
    {
        while (true)
        {
            await Delay.until(() => _logs.Count > 0, token: token);
            var lines = new List<string>();
            while (lines.Count < kLogsChunkSize && _logs.TryDequeue(out var line))
                lines.Add(line);
            try
            {
                await _commandSender.sendCommandAsync(
                    new SendLogsCommand(_deviceIdentifierProvider.getDeviceId(), string.Join("<br>", lines)));
            }
            catch (ServerResponseException)
            {
                // The next lines may do better.
            }
            token.ThrowIfCancellationRequested();
        }
    }
}
