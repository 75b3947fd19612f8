using System.Reflection;
using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;
using Velmora.Server;

namespace Velmora.Check;

/// <summary>Holds that the half of a feature that lies in the game is started, and that the server answers what it asks.</summary>
public static class FeatureCheck
{
    private const string START = "src/game/startup/ServicesInitializer.Login.cs";

    /// <summary>What the server says unasked.</summary>
    private static readonly string[] _pushes = ["LogsRequested", "Maintenance"];

    /// <summary>Names to which the server has an answer, as it writes its own classes.</summary>
    private static HashSet<string> answers { get; } = [.. typeof(ServerCommand).Assembly.GetTypes()
        .Where(static one => one.IsSubclassOf(typeof(ServerCommand)) && !one.IsAbstract).Select(static command => command.Name)];

    public static IEnumerable<string> run(IReadOnlyList<Type> code) =>
    [
        .. code.Where(static type => type.IsSubclassOf(typeof(BaseServerCommand)) && !type.IsAbstract)
            .Select(static command => (name: nameOf(command), feature: featureOf(command)))
            .Where(static asked => asked.name.Length > 0 && !answers.Contains(asked.name) && !_pushes.Contains(asked.name))
            .Select(static asked => $"src/server/{asked.feature}/{asked.name}.cs is missing: it derives from {nameof(ServerCommand)} and answers the game's command of that name"),
        .. findForgotten(code.Where(static type => type.IsAssignableTo(typeof(ICompositionRoot)) && !type.IsAssignableTo(typeof(EventCompositionRoot)) && !type.IsAbstract)),
    ];

    /// <summary>The name of a command as the server would write its class; empty where whoever sends it chooses one.</summary>
    private static string nameOf(Type command)
    {
        var constructor = command.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)[0];
        var arguments = constructor.GetParameters().Select(static one => makeBlank(one.ParameterType));
        var name = ((BaseServerCommand)constructor.Invoke([.. arguments])).getCommandName();
        return name.Length > 0 ? char.ToUpperInvariant(name[0]) + name[1..] : "";
    }

    private static IEnumerable<string> findForgotten(IEnumerable<Type> roots)
    {
        var start = string.Concat(Directory.GetFiles(Path.Combine(AssetFolder.find().assets, "..", "src", "game", "startup"), "*.cs").Select(File.ReadAllText));
        return roots.Where(root => !start.Contains($"<{root.Name}>", StringComparison.Ordinal))
            .Select(static root => $"{START} doesn't start {root.Name}: add compose<{root.Name}>() as its last step, with the next number");
    }

    private static object? makeBlank(Type type) => type.IsValueType ? Activator.CreateInstance(type)
        : type == typeof(string) ? ""
        : JsonConvert.DeserializeObject(type.GenericTypeArguments.Length == 1 || type.IsArray ? "[]" : "{}", type);

    /// <summary>An event has a folder of its own among the others.</summary>
    private static string featureOf(Type type) =>
        string.Join('/', type.Namespace!.Split('.')[2..] is ["Events", var one, ..] ? ["events", one] : type.Namespace!.Split('.')[2..3]).ToLowerInvariant();
}
