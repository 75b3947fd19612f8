using System.Text;
using Velmora.Engine;
using Velmora.Game.Core.Sound;

namespace Velmora.Tools.Sounds;

/// <summary>Hears a session: keeps the mix and what began when, and says what an ear would miss or mind.</summary>
public sealed class Recording : ISoundListener
{
    /// <summary>Two starts of the same sound within these seconds are one smeared sound.</summary>
    private const double SHORTEST_GAP = 0.09;

    /// <summary>Seconds after which an answer seems late.</summary>
    private const double PATIENCE = 0.06;

    private const double LONGEST_SILENCE = 1.5;
    private const float AUDIBLE = 0.03f;

    private readonly LoudnessMeter _meter = new();
    private readonly List<(double at, SoundClip clip)> _effects = [];
    private readonly List<(double at, string name)> _chapters = [];
    private readonly MemoryStream _samples = new();
    private long _frames;
    private double _musicHeardAt;

    public double seconds => _frames / (double)Mixer.sampleRate;

    public double truePeak => _meter.truePeak;

    public double loudness => _meter.measure();

    /// <summary>The longest time without music.</summary>
    public (double from, double length) longestWithoutMusic { get; private set; }

    /// <summary>Each part of the session and its loudness.</summary>
    public IEnumerable<(string name, double from, double loudness)> chapters => _chapters.Select((one, i) =>
        (one.name, one.at, _meter.measure(one.at, i + 1 < _chapters.Count ? _chapters[i + 1].at : double.MaxValue)));

    /// <summary>Names what follows.</summary>
    public void begin(string chapter) => _chapters.Add((seconds, chapter));

    public void onStarted(SoundClip clip, bool isMusic)
    {
        if (!isMusic)
            _effects.Add((seconds, clip));
    }

    public void onHeard(ReadOnlySpan<float> samples)
    {
        _meter.add(samples);
        foreach (var sample in samples)
        {
            var value = (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
            _samples.WriteByte((byte)value);
            _samples.WriteByte((byte)(value >> 8));
        }
        _frames += samples.Length / Mixer.channels;
        if (World.current.find<SoundManager>()?.sceneObject.child("Music")?.get<AudioSource>() is { isPlaying: true, volume: > 0.1f })
            _musicHeardAt = seconds;
        else if (seconds - _musicHeardAt > longestWithoutMusic.length)
            longestWithoutMusic = (_musicHeardAt, seconds - _musicHeardAt);
    }

    /// <summary>Stretches in which nothing at all is heard.</summary>
    public IEnumerable<(double from, double length)> findSilences()
    {
        var start = 0;
        foreach (var (loudness, i) in _meter.steps.Append(0).Select(static (loudness, i) => (loudness, i)))
        {
            if (loudness < LoudnessMeter.SILENCE)
                continue;
            if (i - start > LONGEST_SILENCE * 10)
                yield return (start / 10.0, (i - start) / 10.0);
            start = i + 1;
        }
    }

    /// <summary>Sounds that began again before the ear could tell the two apart, and how often.</summary>
    public IEnumerable<(string name, int times)> findDoubled()
    {
        foreach (var group in _effects.GroupBy(static effect => effect.clip.path))
        {
            var starts = group.Select(static effect => effect.at).ToList();
            if (starts.Zip(starts.Skip(1)).Count(static pair => pair.Second - pair.First < SHORTEST_GAP) is > 0 and var times)
                yield return (group.Key, times);
        }
    }

    /// <summary>Sounds that begin with silence, and how long that is.</summary>
    public IEnumerable<(string name, double seconds)> findLate() => _effects.Select(static effect => effect.clip.path).Distinct()
        .Select(static path => (path, findStart(path))).Where(static sound => sound.Item2 > PATIENCE);

    /// <summary>When a file is first heard: 30 decibels below its greatest swing.</summary>
    public static double findStart(string path)
    {
        var samples = OggFile.decode(File.OpenRead(Path.Combine(AssetFolder.find().assets, path + ".ogg")));
        var loud = samples.Max(static sample => Math.Abs((float)sample)) * AUDIBLE;
        return Array.FindIndex(samples, sample => Math.Abs((float)sample) >= loud) / Mixer.channels / (double)Mixer.sampleRate;
    }

    /// <summary>Writes the mix as a WAV file.</summary>
    public void save(string path)
    {
        using var writer = new BinaryWriter(File.Create(path), Encoding.ASCII);
        const int bytes = sizeof(short) * Mixer.channels;
        writer.Write("RIFF"u8);
        writer.Write(36 + (int)_samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)Mixer.channels);
        writer.Write(Mixer.sampleRate);
        writer.Write(Mixer.sampleRate * bytes);
        writer.Write((short)bytes);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write((int)_samples.Length);
        _samples.WriteTo(writer.BaseStream);
    }
}
