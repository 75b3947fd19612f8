namespace Velmora.Game.Inbox;

/// <summary>Stands where there is no inbox: nothing to keep.</summary>
public sealed class EmptyInboxStorage : IInboxMessagesStorage
{
    public void save()
    {
    }

    public void load()
    {
    }
}
