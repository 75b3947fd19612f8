/*
 * Posts a command as signed JSON to the server address followed by the command's name, and hands
 * the outcome to the response handler. sendCommand reports a missing connection within the call
 * itself; otherwise it starts send and does not wait for it. The status_code of a reply is not
 * examined here, so a command that the server refused still reaches handleResponse.
 */
using System.IO.Compression;
using System.Text;
using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Net.Transport;

/// <summary>Sends each command as one request over HTTP.</summary>
public partial class CommandSender(
    string serverAddress, IConnectionChecker connectionChecker, IServerTimestampHolder serverTimestampHolder)
    : ICommandSender, IDisposable
{
    private const int kRequestTimeout = 30;

    /// <summary>
    /// Replaced at each sendCommand, so Dispose reaches the newest request alone and earlier ones
    /// still call their handlers.
    /// </summary>
    private CancellationTokenSource? _last;

    public bool logEnabled { get; set; } = true;

    public virtual void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
    {
        var name = command.getCommandName();
        if (!connectionChecker.hasConnection)
        {
            responseHandler.handleError(name, "No internet connection");
            return;
        }
        _last = new CancellationTokenSource();
        send(command, name, responseHandler, _last.Token).forget();
    }

    /// <summary>Forgets the request that was sent last: its handler is not called any more.</summary>
    public void Dispose()
    {
        _last?.Cancel();
        GC.SuppressFinalize(this);
    }

    private async Task send(BaseServerCommand command, string name, IResponseHandler responseHandler, CancellationToken token)
    {
        string text;
        try
        {
            // Must come before the envelope is written, since the command is serialized inside it
            // and getData, which would also prepare it, is not used here.
            command.prepareToSend();
            var json = JsonMapper.write(ClientServerUtils.generateRequest(command));
            log($"Send command [{name}] : {SecretMask.mask(json)}");
            var seconds = command.customTimeout != 0 ? command.customTimeout : kRequestTimeout;
            // Takes a factory because an HttpRequestMessage can be sent only once; each message it
            // makes carries the same text, signature and time.
            var reply = await Web.send(() => new HttpRequestMessage(HttpMethod.Post, $"{serverAddress}/{name}")
            {
                Content = new ByteArrayContent(Encoding.UTF8.GetBytes(json)) { Headers = { { "Content-Type", "application/json" } } },
            }, TimeSpan.FromSeconds(seconds));
            // The token is not given to Web.send, so cancelling doesn't stop the transfer. It
            // takes effect here, and the filter below lets the cancellation through without
            // calling the handler.
            token.ThrowIfCancellationRequested();

            if (reply.error != null)
            {
                log($"Command [{name}] completed with error : {reply.error} and error code: {reply.status}");
                responseHandler.handleError(name, reply.error);
                return;
            }
            if (reply.contentType == null)
            {
                responseHandler.handleError(name, "no response header");
                return;
            }
            text = decode(reply);
            log($"Response for command [{name}] : {SecretMask.mask(text)}");
            // Sets the server's clock before the handler runs. Text that is not valid JSON fails
            // here and so ends in handleError.
            serverTimestampHolder.timestamp = unchecked((int)JsonMapper.read<BaseResponse>(text).ts);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            responseHandler.handleError(name, "The reply can't be read: " + error.Message);
            return;
        }
        // Stands outside the try, so that a JsonException thrown by the handler is not reported as
        // an unreadable reply.
        responseHandler.handleResponse(name, text);
    }

    private static string decode(WebReply reply)
    {
        if (!reply.contentType!.Contains("application/gzip"))
            return Encoding.UTF8.GetString(reply.body);
        using var packed = new GZipStream(new MemoryStream(reply.body), CompressionMode.Decompress);
        using var reader = new StreamReader(packed, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private void log(string line)
    {
        if (logEnabled)
            Log.info(SocketCommandSender.stamp(line));
    }
}
