/*
 * Carries the player's text, its sender and recipient, and the id of the message it answers. The
 * sender is also passed to the base class, where the other inbox commands pass the device id.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Inbox.Net;

/// <summary>Sends the player's answer to the game's team.</summary>
public sealed class SendMessageCommand(string from, string to, string message, string replyTo)
    : BaseServerCommand(name, from, countsOnce: true)
{
    public const string name = "sendMessage";

    public readonly string from = from;
    public readonly string to = to;
    public readonly string message = message;
    public readonly string replyTo = replyTo;

    public sealed class Response : BaseResponse;
}
