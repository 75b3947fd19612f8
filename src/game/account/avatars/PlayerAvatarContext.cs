using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Avatars;

/// <summary>One picture that the player can choose.</summary>
public sealed class PlayerAvatarContext : DataContext
{
    public PlayerAvatarContext(int id, Sprite? sprite, Action<int> onAvatarSelected, int order)
    {
        avatarId = id;
        setValue(sprite, nameof(avatar));
        this["onSelected"] = () => onAvatarSelected(id);
        isActive = false;
        setValue(order, nameof(avatarOrder));
    }

    public int avatarId { get; }

    public Sprite? avatar => getValue<Sprite>();

    public int avatarOrder => getValue<int>();

    public bool isActive
    {
        get => getValue<bool>();
        set => setValue(value);
    }
}
