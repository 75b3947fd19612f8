namespace Velmora.Game.Match3.Model;

/// <summary>Elements on their way from a level description to a cell or piece.</summary>
public class ModifiersVO<T> where T : Modifier
{
    public List<T> modifiers = [];

    public void addModifierInPool(T modifier) => modifiers.Add(modifier);

    /// <summary>Whether an element of the same kind is there.</summary>
    public bool exists(T modifier) => modifiers.Exists(m => m.type == modifier.type);

    public void clear() => modifiers.Clear();
}
