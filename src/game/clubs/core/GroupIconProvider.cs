namespace Velmora.Game.Clubs.Core;

/// <inheritdoc/>
public sealed class GroupIconProvider : IGroupIconsProvider
{
    public const string path = "Textures/UI/UILibrary/GroupBadges/GroupBadges";

    public int Length => Sprites.loadAll(path).Count;

    public Sprite? getIcon(int id) => Sprites.load(path, "badge" + id);
}
