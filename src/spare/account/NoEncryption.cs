using System.Text;
using Velmora.Game.Account.Progress;

namespace Velmora.Spare.Account;

/// <summary>Leaves files readable. The game encrypts its own with <see cref="AESFileEncryption"/>.</summary>
public sealed class NoEncryption : IFileEncryption
{
    public byte[] encrypt(string text) => Encoding.UTF8.GetBytes(text);

    public string decrypt(byte[] bytes) => Encoding.UTF8.GetString(bytes);
}
