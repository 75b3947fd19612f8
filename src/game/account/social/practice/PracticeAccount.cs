using System.Security.Cryptography;
using System.Text;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.Account.Social.Practice;

/// <summary>
/// What stands for an outside account while the game is developed. Its id follows from a name and a secret word alone, so
/// that knowing the id is the proof of owning it.
/// </summary>
public sealed record PracticeAccount(string name, string id)
{
    private const int ROUNDS = 600_000;
    private const int ID_BYTES = 24;

    public static bool isOffered => ApplicationConstants.ENV is Environment.LOCAL or Environment.DEV;

    /// <summary>Slow on purpose, against guessing: for a worker. Capitals in the name and blanks at the ends don't count.</summary>
    public static PracticeAccount derive(string service, string name, string secretWord)
    {
        var salt = Encoding.UTF8.GetBytes($"Velmora practice account\n{service}\n{name.Trim().ToLowerInvariant()}");
        return new PracticeAccount(name.Trim(),
            Convert.ToHexStringLower(Rfc2898DeriveBytes.Pbkdf2(secretWord.Trim(), salt, ROUNDS, HashAlgorithmName.SHA256, ID_BYTES)));
    }

    /// <summary>Shows the sheet; null when the player closes it, or where there is none.</summary>
    public static Task<PracticeAccount?> ask(string service) =>
        isOffered && GameSession.Instance?.getPopupManager().showPopup<PracticeAccountPopup>() is { } sheet
            ? sheet.ask(service)
            : Task.FromResult<PracticeAccount?>(null);
}
