/*
 * Builds the row of one message in a conversation with the team, and looks different depending on
 * who wrote it.
 */
using Velmora.Game.Core.Ui;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of a message from or to the game's team.</summary>
public sealed class DeveloperMessageContext : DeletableMessageContext
{
    public DeveloperMessageContext(DevelopersMessage letter, string? sender)
        : base("developerMessage_", letter, sender, letter.content.message)
    {
        isDeveloperStateActive = letter.content.direction == DevelopersMessage.FROM_TEAM;
        // Only the team's text gets links; the player's own stays as it was written.
        if (isDeveloperStateActive)
            message = message?.convertToTextWithLinks();
        // Extends the type that is already set: a message with direction 1 ends in "_QUESTION",
        // any other in "_ANSWER".
        type += isDeveloperStateActive ? "_QUESTION" : "_ANSWER";
        replyTo = letter.content.replyTo;
        sourceTimestamp = letter.sourceTimestamp;
    }

    /// <summary>Whether the team wrote it.</summary>
    public bool isDeveloperStateActive { get => getValue<bool>(); set => setValue(value); }

    /// <summary>
    /// Deleting a message also deletes the rows whose value here equals its id.
    /// </summary>
    public string? replyTo { get => getValue<string>(); set => setValue(value); }

    public int sourceTimestamp { get => getValue<int>(); set => setValue(value); }

    public Action? onSendClick { get => getValue<Action>(); set => setValue(value); }
}
