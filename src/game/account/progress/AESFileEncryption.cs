using System.Security.Cryptography;
using System.Text;

namespace Velmora.Game.Account.Progress;

/// <summary>Enciphers files with AES-256. Key and vector are settings of the installation.</summary>
public sealed class AESFileEncryption : IFileEncryption, IDisposable
{
    private readonly byte[] _iv;
    private readonly Aes _aes = Aes.Create();

    /// <param name="key">32 ASCII characters.</param>
    /// <param name="iv">16 ASCII characters.</param>
    public AESFileEncryption(string key, string iv)
    {
        ArgumentException.ThrowIfNullOrEmpty(key, "Key");
        ArgumentException.ThrowIfNullOrEmpty(iv, "IV");
        _aes.Key = Encoding.ASCII.GetBytes(key);
        _iv = Encoding.ASCII.GetBytes(iv);
    }

    public byte[] encrypt(string text)
    {
        ArgumentException.ThrowIfNullOrEmpty(text, "plainText");
        return _aes.EncryptCbc(Encoding.UTF8.GetBytes(text), _iv);
    }

    public string decrypt(byte[] bytes)
    {
        if (bytes is not { Length: > 0 })
            throw new ArgumentException("There is nothing to decipher.", "cipherText");
        using var reader = new StreamReader(new MemoryStream(_aes.DecryptCbc(bytes, _iv)), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public void Dispose() => _aes.Dispose();
}
