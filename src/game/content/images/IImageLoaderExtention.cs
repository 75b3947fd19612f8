namespace Velmora.Game.Content.Images;

public static class IImageLoaderExtention
{
    /// <summary>Steps that end when the loader reports its next picture or error.</summary>
    public static IEnumerator<Wait> loadImageRoutine(
        this IImageLoader imageLoader, string url, Action<Texture> onComplete, Action<string> onError)
    {
        Texture? texture = null;
        var message = "";
        var isFinished = false;
        imageLoader.onComplete += complete;
        imageLoader.onError += fail;
        imageLoader.load(url);
        while (!isFinished)
            yield return Wait.frame;
        imageLoader.onComplete -= complete;
        imageLoader.onError -= fail;
        if (texture != null)
            onComplete(texture);
        else
            onError(message);

        void complete(Texture loaded)
        {
            texture = loaded;
            isFinished = true;
        }

        void fail(string error)
        {
            message = error;
            isFinished = true;
        }
    }
}
