/*
 * Stores a GFF_RTBA_EventsData as an NRBF stream written by hand and reads it back with
 * NrbfDecoder. toBytes writes header, library, class description and values in the order the
 * format fixes, while read fetches the members by name. A failed load gives null and a failed
 * write is only logged, so callers go on with what they have in memory. A new field has to be
 * added to _members, at the same place in toBytes, and to read.
 */
using System.Formats.Nrbf;
using System.Text;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>
/// Keeps the player's luck between levels: one class record of plain members in the MS-NRBF format. Without a folder nothing
/// is kept.
/// </summary>
public sealed class RTBA_HistoryFile(string? folder)
{
    public const string FILE_NAME = "LaPDfAlg.dat";

    /// <summary>
    /// Compared as plain text in read. It need not match the namespace of the C# class, but
    /// changing it makes stored files unreadable.
    /// </summary>
    private const string CLASS_NAME = "GameFieldFill.GFF_RTBA_EventsData";

    /// <summary>Stays the same for ever, so that old files stay readable.</summary>
    private const string LIBRARY_NAME = "Velmora";
    /// <summary>
    /// 65536 bytes; a larger file is refused before any decoding.
    /// </summary>
    private const int MAX_BYTES = 1 << 16;
    /// <summary>
    /// The header names this id as the root, so the class record has to carry the same one.
    /// </summary>
    private const int OBJECT_ID = 1;
    private const int LIBRARY_ID = 2;

    /// <summary>
    /// Type codes as NRBF defines them; each must fit the width that toBytes writes for the member.
    /// </summary>
    private const byte BOOLEAN = 1;
    private const byte INT32 = 8;
    private const byte INT64 = 9;
    private const byte SINGLE = 11;
    private const byte PRIMITIVE_MEMBER = 0;

    /// <summary>
    /// The order must match the value writes in toBytes, because values are stored without names.
    /// The names come from the fields, so renaming a field changes the format and older files fail
    /// to load.
    /// </summary>
    private static readonly (string name, byte type)[] _members =
    [
        (nameof(GFF_RTBA_EventsData.currLevelId), INT32),
        (nameof(GFF_RTBA_EventsData.looseInARow), INT32),
        (nameof(GFF_RTBA_EventsData.winsInARow), INT32),
        (nameof(GFF_RTBA_EventsData.currLevelCoinsSpent), SINGLE),
        (nameof(GFF_RTBA_EventsData.isPlayerPurchasing), BOOLEAN),
        (nameof(GFF_RTBA_EventsData.dateOfLastInAppPurchase), INT64),
        (nameof(GFF_RTBA_EventsData.dateOfCurrLevelStart), INT64),
        (nameof(GFF_RTBA_EventsData.differenceBetweenLevelsStart), INT64),
        (nameof(GFF_RTBA_EventsData.additionalMovesBuyedOnLevel), INT32),
        (nameof(GFF_RTBA_EventsData.playTriesWithoutPenaltiesAfterBuyForRealMoney), INT32),
    ];

    private readonly string? _path = folder == null ? null : Path.Combine(folder, FILE_NAME);

    /// <summary>The stored record; none when there is no file, or none that can be read.</summary>
    public GFF_RTBA_EventsData? load()
    {
        // File.Exists answers false for null, so this also covers the missing folder.
        if (!File.Exists(_path))
            return null;
        // Damaged data can raise many kinds of exceptions, so nearly all are caught, including the
        // one thrown here for size. The recorder then starts with a fresh record.
        try
        {
            using var stream = File.OpenRead(_path);
            return stream.Length <= MAX_BYTES ? read(stream) : throw new InvalidDataException("The file is too large.");
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            Log.error("[RTBA_EVENT_RECORDER]  cannot deserialize file  " + _path + "  error message is  " + error.Message);
            return null;
        }
    }

    public void save(GFF_RTBA_EventsData data)
    {
        if (_path == null)
            return;
        try
        {
            // The bytes are complete before the writing of the file begins.
            AtomicFile.write(_path, toBytes(data));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error("[RTBA_EventsRecorder]" + error.Message);
        }
    }

    private static GFF_RTBA_EventsData read(Stream stream)
    {
        // FullName leaves out the library, so LIBRARY_NAME is not checked.
        if (NrbfDecoder.Decode(stream) is not ClassRecord record || record.TypeName.FullName != CLASS_NAME)
            throw new InvalidDataException("The stored record is of another kind.");
        // A member that is missing or of another type throws, and load then gives up the whole
        // record instead of filling in defaults.
        return new GFF_RTBA_EventsData
        {
            currLevelId = record.GetInt32(nameof(GFF_RTBA_EventsData.currLevelId)),
            looseInARow = record.GetInt32(nameof(GFF_RTBA_EventsData.looseInARow)),
            winsInARow = record.GetInt32(nameof(GFF_RTBA_EventsData.winsInARow)),
            currLevelCoinsSpent = record.GetSingle(nameof(GFF_RTBA_EventsData.currLevelCoinsSpent)),
            isPlayerPurchasing = record.GetBoolean(nameof(GFF_RTBA_EventsData.isPlayerPurchasing)),
            dateOfLastInAppPurchase = record.GetInt64(nameof(GFF_RTBA_EventsData.dateOfLastInAppPurchase)),
            dateOfCurrLevelStart = record.GetInt64(nameof(GFF_RTBA_EventsData.dateOfCurrLevelStart)),
            differenceBetweenLevelsStart = record.GetInt64(nameof(GFF_RTBA_EventsData.differenceBetweenLevelsStart)),
            additionalMovesBuyedOnLevel = record.GetInt32(nameof(GFF_RTBA_EventsData.additionalMovesBuyedOnLevel)),
            playTriesWithoutPenaltiesAfterBuyForRealMoney =
                record.GetInt32(nameof(GFF_RTBA_EventsData.playTriesWithoutPenaltiesAfterBuyForRealMoney)),
        };
    }

    private static byte[] toBytes(GFF_RTBA_EventsData data)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, new UTF8Encoding(false));
        writer.Write((byte)SerializationRecordType.SerializedStreamHeader);
        writer.Write(OBJECT_ID);
        // The header id, then 1 and 0 as major and minor version of the format.
        writer.Write(-1);
        writer.Write(1);
        writer.Write(0);
        writer.Write((byte)SerializationRecordType.BinaryLibrary);
        writer.Write(LIBRARY_ID);
        // BinaryWriter puts the length before a string in the same 7-bit form that NRBF uses.
        writer.Write(LIBRARY_NAME);
        writer.Write((byte)SerializationRecordType.ClassWithMembersAndTypes);
        writer.Write(OBJECT_ID);
        writer.Write(CLASS_NAME);
        writer.Write(_members.Length);
        foreach (var (name, _) in _members)
            writer.Write(name);
        // The format wants two separate runs: first the kind of every member, then the exact
        // primitive type of every member.
        foreach (var _ in _members)
            writer.Write(PRIMITIVE_MEMBER);
        foreach (var (_, type) in _members)
            writer.Write(type);
        // Ties the class to the library record above, so both ids must be equal.
        writer.Write(LIBRARY_ID);
        // From here on come bare values in the order of _members; a swap would go unnoticed in
        // writing and mix up the members in reading.
        writer.Write(data.currLevelId);
        writer.Write(data.looseInARow);
        writer.Write(data.winsInARow);
        writer.Write(data.currLevelCoinsSpent);
        writer.Write(data.isPlayerPurchasing);
        writer.Write(data.dateOfLastInAppPurchase);
        writer.Write(data.dateOfCurrLevelStart);
        writer.Write(data.differenceBetweenLevelsStart);
        writer.Write(data.additionalMovesBuyedOnLevel);
        writer.Write(data.playTriesWithoutPenaltiesAfterBuyForRealMoney);
        writer.Write((byte)SerializationRecordType.MessageEnd);
        return stream.ToArray();
    }
}
