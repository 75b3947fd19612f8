using Velmora.Tools.Sounds;

const string FILE = "out/sounds/session.wav";

Console.SetError(TextWriter.Null);
var recording = Session.record(args.Contains("short"));
Directory.CreateDirectory(Path.GetDirectoryName(FILE)!);
recording.save(FILE);
foreach (var (name, from, loudness) in recording.chapters)
    Console.WriteLine($"{from,7:F1} s  {loudness,6:F1} LUFS  {name}");
Console.WriteLine($"{recording.seconds:F0} s in {FILE}: {recording.loudness:F1} LUFS, true peak {recording.truePeak:F1} dBTP");
var (without, length) = recording.longestWithoutMusic;
Console.WriteLine($"longest without music: {length:F1} s from {without:F1} s");
foreach (var (from, silence) in recording.findSilences())
    Console.WriteLine($"silence: {silence:F1} s from {from:F1} s");
foreach (var (name, times) in recording.findDoubled())
    Console.WriteLine($"doubled: {name}, {times} times");
foreach (var (name, start) in recording.findLate())
    Console.WriteLine($"late: {name}, by {start * 1000:F0} ms");
