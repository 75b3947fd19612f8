namespace Velmora.Server;

/// <summary>Tells connected games of what has come due without any command of theirs. Found by its base, like a command.</summary>
public abstract class ServerWatch
{
    /// <summary>Runs now and then for each connected player, in a transaction of its own, as if they had sent an empty request.</summary>
    public abstract void look(CommandRequest request);
}
