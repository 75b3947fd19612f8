namespace Velmora.Spare.Content;

/// <summary>Collects the downloaded levels whose text is no JSON.</summary>
public interface IDownloadLevelsValidator
{
    bool hasInvalidData { get; }

    /// <summary>A report to read: one line for each such level.</summary>
    string getInvalidData();
}
