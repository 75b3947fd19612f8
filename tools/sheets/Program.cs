using System.Diagnostics;
using Velmora.Game.Content.Localization;
using Velmora.Tools.Sheets;

const string FOLDER = "out/sheets";
const int SIDE_BY_SIDE = 3;

if (args is ["levels", .. var ranges])
{
    Directory.CreateDirectory(FOLDER);
    LevelPictures.save(FOLDER, ranges);
    return 0;
}

Look[] looks =
[
    new("en", SystemLanguage.English, 1440, 1080), new("ru", SystemLanguage.Russian, 1440, 1080),
    new("en", SystemLanguage.English, 2400, 1080), new("ru", SystemLanguage.Russian, 2400, 1080),
];
var visits = Visits.all.Where(visit => args.Length == 0 || args.Contains(visit.name)).ToList();
if (visits.Count == 0)
{
    var names = string.Join(", ", Visits.all.Select(static visit => visit.name));
    Console.Error.WriteLine($"Draws every screen onto sheets in {FOLDER}, or only those of some visits: {names}");
    Console.Error.WriteLine("levels 31-50 draws the fields of levels");
    return 2;
}

var watch = Stopwatch.StartNew();
Console.SetError(TextWriter.Null);
Directory.CreateDirectory(FOLDER);
var tours = new Queue<Tour>(looks.Select(static look => new Tour(look)));
var albums = tours.ToList();
// Each game needs a thread of its own.
var threads = Enumerable.Range(0, SIDE_BY_SIDE).Select(_ => new Thread(() =>
{
    while (true)
    {
        Tour? tour;
        lock (tours)
            if (!tours.TryDequeue(out tour))
                return;
        tour.make(visits);
        Sheet.save(FOLDER, tour.look, tour.pictures);
    }
})).ToList();
threads.ForEach(static thread => thread.Start());
threads.ForEach(static thread => thread.Join());

var faults = albums.SelectMany(static tour => tour.faults.Select(fault => (fault, tour.look)))
    .ToLookup(static pair => pair.fault, static pair => pair.look);
foreach (var fault in faults)
    Console.WriteLine($"{fault.Key} ({string.Join(", ", fault)})");
Console.WriteLine(
    $"{albums.Sum(static tour => tour.pictures.Count)} pictures in {FOLDER}, in {watch.Elapsed.TotalSeconds:0} s; {faults.Count} faults.");
return faults.Count == 0 ? 0 : 1;
