namespace Velmora.Game.Inbox;

/// <summary>Keeps the inbox on the device.</summary>
public interface IInboxMessagesStorage
{
    void save();

    void load();
}
