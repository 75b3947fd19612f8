namespace Velmora.Game.Ui.Binding;

/// <summary>
/// Says what a context puts together while it runs: names of its values and commands, or an enumeration after which they are
/// named. All others stand in the code as they are, where tools/check finds them; it takes any other key in a screen for misspelt.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OffersAttribute(params string[] names) : Attribute
{
    public OffersAttribute(Type enumeration)
        : this([.. Enum.GetNames(enumeration).Select(static name => char.ToLowerInvariant(name[0]) + name[1..])])
    {
    }

    public IReadOnlyList<string> names { get; } = names;
}
