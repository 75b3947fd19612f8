using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of a life.</summary>
public sealed class LivesMessageItemContext(GroupLivesRewardMessage life, string text)
    : MessageItemContext("live_", life, life.content.name, text)
{
    public Action? onClaimed { get => getValue<Action>(); set => setValue(value); }
}
