using Velmora.Engine;
using Velmora.Tools.Sounds;
using Xunit;

namespace Velmora.Tests.Tools;

[Collection(nameof(Long))]
public sealed class SoundSessionTests
{
    /// <summary>A short form of what the tool plays: in and out of a won and of a lost level, with live events.</summary>
    [Fact]
    public void anEveningIsLoudEnoughNeverCrackledAndNeverLongWithoutMusic()
    {
        var heard = Session.record(isShort: true);
        // It hurries from jingle to jingle; a whole evening is a little quieter.
        Assert.InRange(heard.loudness, -20, -17);
        Assert.InRange(heard.truePeak, -20, -0.9);
        Assert.InRange(heard.longestWithoutMusic.length, 0, 15);
        Assert.Empty(heard.findSilences());
        Assert.Empty(heard.findDoubled());
        Assert.Empty(heard.findLate());
    }

    [Fact]
    public void loudnessIsWhatTheStandardSays()
    {
        // A tone of 997 Hz at full swing in both ears is 0.0 LUFS, in one ear 3 less.
        var meter = new LoudnessMeter();
        var tone = new float[Mixer.sampleRate * 40];
        for (var i = 0; i < tone.Length; i++)
            tone[i] = 0.1f * MathF.Sin(2 * MathF.PI * 997 * (i / 2) / Mixer.sampleRate);
        meter.add(tone);
        // Silence doesn't count.
        meter.add(new float[Mixer.sampleRate * 4]);
        Assert.Equal(-20, meter.measure(), 0.1);
        Assert.Equal(-20, meter.truePeak, 0.2);
    }
}
