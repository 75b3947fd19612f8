using Velmora.Check;

var problems = GameAssets.check();
foreach (var problem in problems)
    Console.WriteLine(problem);
Console.WriteLine(problems.Count == 0 ? "All assets are whole." : $"{problems.Count} problems");
return problems.Count == 0 ? 0 : 1;
