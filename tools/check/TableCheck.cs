using System.Text.RegularExpressions;
using Velmora.Engine;
using Velmora.Server.Accounts;
using Velmora.Server.Store;

namespace Velmora.Check;

/// <summary>Holds that a step of the store makes each table that the server's code names, and that a sign-in knows what to do with each.</summary>
public static partial class TableCheck
{
    private const string STEPS = "src/server/store/schema";

    public static IEnumerable<string> run()
    {
        using var store = new Database(null);
        return [.. run(Path.Combine(AssetFolder.find().assets, "..")), .. findUndecided(store)];
    }

    /// <summary>Without a word on a table, somebody who signs in loses what it keeps for them.</summary>
    public static IEnumerable<string> findUndecided(Database store)
    {
        const string list = "src/server/accounts/PlayerUnion.cs";
        var made = store.query("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'").ConvertAll(static row => row.text("name")!);
        return made.Except(PlayerUnion.tables.Keys)
            .Select(static table => $"{list} doesn't say what becomes of the table {table} when a sign-in makes two players one: "
                + $"add [\"{table}\"] = {nameof(TableFate)}.{nameof(TableFate.Moves)} if it keeps something for a player, or another {nameof(TableFate)}")
            .Concat(PlayerUnion.tables.Keys.Except(made).Select(static table => $"{list} names the table {table}, which nothing makes"));
    }

    /// <param name="project">The folder in which "src" lies.</param>
    public static IEnumerable<string> run(string project)
    {
        var files = Directory.GetFiles(Path.Combine(project, "src/server"), "*.*", SearchOption.AllDirectories)
            .Where(static path => path.EndsWith(".cs", StringComparison.Ordinal) || path.EndsWith(".sql", StringComparison.Ordinal))
            .ToDictionary(path => Path.GetRelativePath(project, path).Replace('\\', '/'), File.ReadAllText);
        var made = files.Values.SelectMany(static text => madeTable().Matches(text)).Select(static match => match.Groups[1].Value).ToHashSet();
        var next = Directory.GetFiles(Path.Combine(project, STEPS)).Max(static step => int.Parse(Path.GetFileName(step).Split('-')[0])) + 1;
        return
            from file in files
            from table in usedTable().Matches(file.Value).Select(static match => match.Groups[1].Value).Distinct()
            where !made.Contains(table)
            select $"{file.Key} uses the table {table}, which nothing makes: add a step {STEPS}/{next:000}-{table}.sql with CREATE TABLE {table}{Guess.hint(table, made)}";
    }

    /// <summary>Also by a question that gives a part of itself a name.</summary>
    [GeneratedRegex(@"\b(?:CREATE (?:TEMP )?TABLE (?:IF NOT EXISTS )?|RENAME TO |(?=\w+ AS \(\s*SELECT))(\w+)")]
    private static partial Regex madeTable();

    /// <summary>What SQLite itself offers begins with "pragma_" or "sqlite_".</summary>
    [GeneratedRegex(@"\b(?:INTO|FROM|UPDATE|JOIN) (?!pragma_|sqlite_)([a-z_]+)\b")]
    private static partial Regex usedTable();
}
