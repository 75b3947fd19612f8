namespace Velmora.Game.Startup;

/// <summary>Finds out before the start whether anything can be saved, in words for whoever has to see to it.</summary>
public static class SaveFolder
{
    /// <summary>About what a first start writes. With less, some of the files would be whole and others not.</summary>
    private const int ROOM = 1 << 20;

    /// <summary>What the system calls a full disk or a used-up quota: on Unix, and on Windows.</summary>
    private static readonly IReadOnlyList<int> _fullDisk = [28, 122, 39, 112];

    /// <summary>Null when all is well. The folder is made where there is none.</summary>
    public static string? findFault(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            using var probe = new FileStream(
                Path.Combine(folder, "probe"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, 0,
                FileOptions.DeleteOnClose);
            probe.Write(new byte[ROOM]);
            return null;
        }
        catch (IOException error) when (_fullDisk.Contains(error.HResult & 0xFFFF))
        {
            return EarlyWords.choose(folder,
                $"Nothing can be saved in the folder {folder}.\nIts disk is full: make some room there, and start again.",
                $"В папке {folder} ничего нельзя сохранить.\nДиск заполнен: освободите место и запустите игру снова.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return EarlyWords.choose(folder,
                $"Nothing can be saved in the folder {folder}.\nIt may be read-only, or belong to another user.",
                $"В папке {folder} ничего нельзя сохранить.\nВозможно, она только для чтения или принадлежит другому пользователю.");
        }
    }
}
