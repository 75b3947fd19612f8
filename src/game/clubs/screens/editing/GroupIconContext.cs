using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Editing;

/// <summary>A badge that can be chosen.</summary>
public sealed class GroupIconContext : DataContext
{
    public GroupIconContext(int id, Sprite? iconSpr, Action<int> onSelectedCallback)
    {
        (iconId, icon, isActive) = (id, iconSpr, false);
        onSelected = () => onSelectedCallback(id);
    }

    public int iconId { get; }

    public Sprite? icon { get => getValue<Sprite>(); set => setValue(value); }

    public bool isActive { get => getValue<bool>(); set => setValue(value); }

    public Action? onSelected { get => getValue<Action>(); set => setValue(value); }
}
