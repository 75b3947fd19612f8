namespace Velmora.Spare.Clubs;

/// <summary>A message of the clubs that nobody sends or hears today.</summary>
public static class GroupEvents
{
    public const string UPDATE_CHAT = "updateChat";
}
