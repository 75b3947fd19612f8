namespace Velmora.Engine;

/// <summary>Sound as a row of samples, left and right in turn.</summary>
public abstract class SampleStream : IDisposable
{
    /// <summary>Fills the buffer as far as it can; 0 at the end.</summary>
    public abstract int read(Span<float> buffer);

    /// <summary>Goes back to the first sample.</summary>
    public abstract void rewind();

    public virtual void Dispose() { }
}
