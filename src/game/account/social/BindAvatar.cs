/*
 * Asks the bound provider for its picture and sets it on the Image when the callback comes.
 */
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Social;

/// <summary>Shows a player's picture once it is there.</summary>
public sealed class BindAvatar : BindValue<IAvatarProvider>
{
    private IAvatarProvider? _latest;

    /// <inheritdoc/>
    protected override void show(IAvatarProvider value)
    {
        _latest = value;
        value.getAvatar(picture =>
        {
            // Drops a picture that arrives after this was destroyed or another provider was bound.
            if (!isDestroyed && _latest == value && get<Image>() is { } image)
                image.sprite = picture;
        });
    }
}
