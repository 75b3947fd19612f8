using Velmora.Engine;

namespace Velmora.Tools.Sounds;

/// <summary>Measures how loud sound seems to an ear, after ITU-R BS.1770, and how far it swings.</summary>
public sealed class LoudnessMeter
{
    /// <summary>What is quieter counts as silence.</summary>
    public const double SILENCE = -60;

    private const int STEP = Mixer.sampleRate / 10;
    private const int STEPS_OF_A_WINDOW = 4;
    private const double QUIETEST = -70;
    private const double FAR_BELOW_THE_REST = 10;

    private readonly List<double> _powers = [];
    private readonly TruePeak[] _peaks = [new(), new()];
    private readonly Filter[] _shelves = [Filter.shelf(), Filter.shelf()];
    private readonly Filter[] _lows = [Filter.lowCut(), Filter.lowCut()];
    private double _sum;
    private int _count;

    /// <summary>How far it has swung, in decibels below what a sound card can make.</summary>
    public double truePeak { get; private set; } = double.NegativeInfinity;

    /// <summary>The loudness of each tenth of a second.</summary>
    public IEnumerable<double> steps => _powers.Select(toLoudness);

    /// <summary>The loudness of a stretch between two seconds, without its silences.</summary>
    public double measure(double from = 0, double to = double.MaxValue)
    {
        var windows = new List<double>();
        for (var i = (int)(from * 10); i + STEPS_OF_A_WINDOW <= Math.Min(_powers.Count, to * 10); i++)
            windows.Add(_powers.Skip(i).Take(STEPS_OF_A_WINDOW).Average());
        windows.RemoveAll(static power => toLoudness(power) < QUIETEST);
        if (windows.Count == 0)
            return double.NegativeInfinity;
        var gate = toLoudness(windows.Average()) - FAR_BELOW_THE_REST;
        return toLoudness(windows.Where(power => toLoudness(power) > gate).Average());
    }

    public void add(ReadOnlySpan<float> samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            var ear = i % 2;
            truePeak = Math.Max(truePeak, 20 * Math.Log10(_peaks[ear].add(samples[i]) + 1e-9));
            var heard = _lows[ear].pass(_shelves[ear].pass(samples[i]));
            _sum += heard * heard;
            if (ear == 0 || ++_count < STEP)
                continue;
            _powers.Add(_sum / STEP);
            (_sum, _count) = (0, 0);
        }
    }

    private static double toLoudness(double power) => -0.691 + 10 * Math.Log10(power + 1e-15);

    /// <summary>One of the two filters that stand for head and ear.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double _first;
        private double _second;

        public static Filter shelf()
        {
            const double steepness = 0.7071752369554196;
            var (k, high) = (Math.Tan(Math.PI * 1681.974450955533 / Mixer.sampleRate), Math.Pow(10, 3.999843853973347 / 20));
            var (middle, all) = (Math.Pow(high, 0.4996667741545416), 1 + k / steepness + k * k);
            return new((high + middle * k / steepness + k * k) / all, 2 * (k * k - high) / all,
                (high - middle * k / steepness + k * k) / all,
                2 * (k * k - 1) / all, (1 - k / steepness + k * k) / all);
        }

        public static Filter lowCut()
        {
            const double steepness = 0.5003270373238773;
            var k = Math.Tan(Math.PI * 38.13547087602444 / Mixer.sampleRate);
            var all = 1 + k / steepness + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / all, (1 - k / steepness + k * k) / all);
        }

        public double pass(double x)
        {
            var y = b0 * x + _first;
            _first = b1 * x - a1 * y + _second;
            _second = b2 * x - a2 * y;
            return y;
        }
    }
}
