namespace Velmora.Game.Account.Avatars;

/// <summary>Fetches pictures from Facebook. Where it is not registered, players are shown with their chosen avatars.</summary>
public interface IFacebookGraph
{
    /// <summary>Answers with the picture, or with the text of an error.</summary>
    void getPicture(string query, Action<Texture?, string?> answer);
}
