/*
 * Writes one localization key with its translations to the server and reports the outcome through
 * callbacks. upsert registers both handlers before it sends the command; a reply goes through
 * refusal, and both a refused reply and a failed request end in the local fail.
 */
using Newtonsoft.Json;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <inheritdoc cref="ILocalizationKeyUpserter"/>
public sealed class LocalizationKeyUpserter(ICommandSender commandSender) : ILocalizationKeyUpserter
{
    public void upsert(
        string key, string category, IReadOnlyDictionary<SystemLanguage, string> translations, Action? complete, Action? error)
    {
        var responseHandler = new ResponseHandler();
        responseHandler.registerHandler(UpsertLocalizationKeyCommand.name, text =>
        {
            // An answer alone is no success: the status inside it decides which callback runs.
            if (refusal(text) is { } reason)
                fail(reason);
            else
                complete?.Invoke();
        });
        responseHandler.registerErrorHandler(UpsertLocalizationKeyCommand.name, fail);
        commandSender.sendCommand(new UpsertLocalizationKeyCommand(key, category, translations), responseHandler);

        void fail(string reason)
        {
            Log.error("LocalizationKeyUpserter " + reason);
            error?.Invoke();
        }
    }

    /// <summary>
    /// Gives null for a success, otherwise the status or the parser's message, so a malformed reply
    /// reaches the error callback instead of throwing.
    /// </summary>
    private static string? refusal(string text)
    {
        try
        {
            var status = JsonMapper.read<UpsertLocalizationKeyCommand.Response>(text).status_code;
            return status == ClientServerAPICodes.StatusCode.SUCCESS ? null : status.ToString();
        }
        catch (JsonException error)
        {
            return error.Message;
        }
    }
}
