namespace Velmora.Tests.Engine.Text;

/// <summary>
/// Has the system find only fonts that the test brings, whatever the developer has installed: one with 你好。, سلم and a smile among
/// the user's own, and others among those of all users. For tests that run alone.
/// </summary>
internal sealed class OwnFonts : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-fonts-").FullName;
    private readonly Dictionary<string, string?> _before = [];

    internal OwnFonts()
    {
        set("HOME", "home");
        set("XDG_DATA_HOME", "own");
        set("XDG_DATA_DIRS", "shared");
        copy("World.ttf", "own/fonts/World.ttf");
    }

    /// <summary>Adds one for all users, under a name of its own where that matters.</summary>
    internal void add(string name, string? file = null) => copy(name, $"shared/fonts/{file ?? name}");

    public void Dispose()
    {
        foreach (var (variable, value) in _before)
            Environment.SetEnvironmentVariable(variable, value);
        Directory.Delete(_folder, true);
    }

    private void set(string variable, string folder)
    {
        _before[variable] = Environment.GetEnvironmentVariable(variable);
        Environment.SetEnvironmentVariable(variable, Path.Combine(_folder, folder));
        Directory.CreateDirectory(Path.Combine(_folder, folder, "fonts"));
        File.WriteAllText(Path.Combine(_folder, folder, "fonts/Broken.ttf"), "no font");
    }

    private void copy(string name, string path)
    {
        using var file = File.Create(Path.Combine(_folder, path));
        typeof(OwnFonts).Assembly.GetManifestResourceStream(name)!.CopyTo(file);
    }
}
