namespace Velmora.Game.Account.Progress;

/// <summary>Turns the text of a save file into what is stored, and back.</summary>
public interface IFileEncryption
{
    byte[] encrypt(string text);

    string decrypt(byte[] bytes);
}
