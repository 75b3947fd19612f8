namespace Velmora.Game.Ui.Binding;

/// <summary>Stores commands under names that are no properties.</summary>
public static class ContextCommands
{
    /// <summary>Unlike the indexer, it makes an <see cref="Action"/> also of a lambda that has a result.</summary>
    public static void setCommand(this IDataContext context, string name, Action command) => context[name] = command;
}
