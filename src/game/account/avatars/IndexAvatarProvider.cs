namespace Velmora.Game.Account.Avatars;

/// <inheritdoc cref="IIndexAvatarProvider"/>
public sealed class IndexAvatarProvider : IIndexAvatarProvider
{
    private const string ATLAS = "Textures/UI/UILibrary/Avatars/IndexAvatars/IndexAvatarsAtlas";

    private readonly Dictionary<string, Sprite> _avatars = Sprites.loadAll(ATLAS).ToDictionary(static sprite => sprite.name);

    public int Length => _avatars.Count;

    public Sprite? getAvatar(int id) => _avatars.GetValueOrDefault("avatar" + id);
}
