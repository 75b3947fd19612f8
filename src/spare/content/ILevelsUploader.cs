namespace Velmora.Spare.Content;

/// <summary>Puts a range of levels of this device on the server, for the level tools.</summary>
public interface ILevelsUploader
{
    /// <summary>How much of the running upload is done, from 0 to 1.</summary>
    double loadPercent { get; }

    event Action onUploadStarted;

    event Action onUploadComplete;

    event Action onUploadError;

    bool isUploading { get; }

    /// <summary>Sends the newest version of each level, one after the other.</summary>
    void startUpload(int from, int to);
}
