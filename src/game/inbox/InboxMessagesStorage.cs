/*
 * Adds a file to the messages in memory: save writes them out as encrypted JSON, and load reads
 * them back and adds them to what is there.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox;

/// <summary>
/// The messages, and the enciphered file in which they outlive the game. What is lost with it comes from the server again.
/// </summary>
public sealed class InboxMessagesStorage(string fileName, IFileEncryption? fileSecurity) : InboxMessagesProvider, IInboxMessagesStorage
{
    /// <summary>
    /// Null without a data folder; then save does nothing and read returns an empty list.
    /// </summary>
    private readonly string? _dataPath = World.current.options.dataFolder is { } folder ? Path.Combine(folder, fileName) : null;

    public void save()
    {
        if (fileSecurity == null || _dataPath == null)
            return;
        try
        {
            // Writes allMessages, not getMessages, so that messages this version cannot show are
            // still there after a restart.
            AtomicFile.write(_dataPath, fileSecurity.encrypt(JsonMapper.write(allMessages)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            report(error);
        }
    }

    public void load() => setMessages(read());

    private static void report(Exception error) => Log.error($"[{nameof(InboxMessagesStorage)}] {error.Message}");

    private List<InboxMessage?> read()
    {
        if (fileSecurity == null || !File.Exists(_dataPath))
            return [];
        try
        {
            return JsonMapper.read<List<InboxMessage?>>(fileSecurity.decrypt(File.ReadAllBytes(_dataPath)), new InboxConverter());
        }
        catch (Exception error)
        {
            // Whatever goes wrong in reading or decrypting, the inbox starts empty, and the next
            // sync asks from timestamp 0.
            report(error);
            return [];
        }
    }
}
