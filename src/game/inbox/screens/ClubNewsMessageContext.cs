using Velmora.Game.Core.Ui;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of news of the club.</summary>
public sealed class ClubNewsMessageContext(ClubNewsMessage news)
    : DeletableMessageContext("clubNewsMessage_", news, "Club News", news.content.message?.convertToTextWithLinks());
