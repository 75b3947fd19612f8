namespace Velmora.Engine;

/// <summary>
/// Turns a sound down for the moment in which it would be too loud, and hears that moment
/// coming, so that nothing crackles. What is quiet enough passes unchanged.
/// </summary>
public sealed class Limiter(float ceiling)
{
    /// <summary>How many frames later everything is heard: three thousandths of a second.</summary>
    public const int delay = 2 * block + TruePeak.delay;

    private const int block = 64;

    /// <summary>How much of the way back to full loudness is made in one block: most of it in a fifth of a second.</summary>
    private const float recovery = 0.015f;

    private readonly TruePeak _left = new();
    private readonly TruePeak _right = new();

    /// <summary>Enough for what is heard, what waits and what comes in.</summary>
    private readonly float[] _samples = new float[3 * block * Mixer.channels];
    private int _frame;
    private float _peak;
    private float _waiting = 1;
    private float _from = 1;
    private float _to = 1;

    /// <summary>Takes the next samples and puts earlier ones in their place.</summary>
    public void limit(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i += Mixer.channels)
        {
            var (left, right) = (samples[i], samples[i + 1]);
            var place = _frame % block;
            var gain = _from + (_to - _from) * place / block;
            var heard = (_frame + 3 * block - delay) % (3 * block) * Mixer.channels;
            (samples[i], samples[i + 1]) = (_samples[heard] * gain, _samples[heard + 1] * gain);
            (_samples[_frame * Mixer.channels], _samples[_frame * Mixer.channels + 1]) = (left, right);
            _peak = Math.Max(_peak, Math.Max(_left.add(left), _right.add(right)));
            _frame = (_frame + 1) % (3 * block);
            if (place == block - 1)
                turn();
        }
    }

    /// <summary>A block is complete, and the one before it is heard next: it ends as quietly as both of them need it.</summary>
    private void turn()
    {
        var coming = _peak > ceiling ? ceiling / _peak : 1;
        _from = _to;
        _to = Math.Min(Math.Min(_waiting, coming), _to + (1 - _to) * recovery);
        (_waiting, _peak) = (coming, 0);
    }
}
