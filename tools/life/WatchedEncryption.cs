using Velmora.Game.Account.Progress;

namespace Velmora.Tools.Life;

/// <summary>Enciphers files as the game does, and tells the text of each.</summary>
public sealed class WatchedEncryption(IFileEncryption inner, Action<string> onWritten) : IFileEncryption
{
    public byte[] encrypt(string text)
    {
        onWritten(text);
        return inner.encrypt(text);
    }

    public string decrypt(byte[] bytes) => inner.decrypt(bytes);
}
