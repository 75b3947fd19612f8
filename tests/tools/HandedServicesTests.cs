using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Velmora.Analyzer;
using Xunit;

namespace Velmora.Tests.Tools;

/// <summary>The build says who asks for a service that could be handed over, and nobody else.</summary>
public sealed class HandedServicesTests
{
    private const string GAME = """
        using Velmora.Game.App.Session;
        using Velmora.Game.Core.Registry;

        public class Component;

        public static class ClockServices
        {
            public static void register(IServiceLocator services)
            {
                services.registerService(new Clock());
                services.registerService(services.create<Tower>());
                services.registerService(services.create<Calendar>);
            }
        }

        public class Clock { private string _time = GameSession.service<string>(); }
        public class Calendar { private class Page { private System.Func<string> _day = GameSession.service<string>; } }
        public class Tower : Component { private string _bell = GameSession.service<string>(); }
        public class Screen { private Row _row = new(); private string _title = GameSession.service<string>(); }
        public class Row { private string _name = GameSession.service<string>(); }

        public class GardenRoot : ICompositionRoot { private Garden _garden = new(); private string _name = GameSession.service<string>(); }
        public class Garden { private IServiceLocator _services = GameSession.getServiceLocator(); private string? _guest = GameSession.findService<string>(); }

        namespace Velmora.Game.App.Session
        {
            public class GameSession
            {
                public static T service<T>() => default!;
                public static T? findService<T>() => default;
                public static IServiceLocator getServiceLocator() => null!;
            }
        }

        namespace Velmora.Game.Core.Registry
        {
            public interface ICompositionRoot;

            public interface IServiceLocator
            {
                void registerService<T>(T service);
                T create<T>() where T : new();
            }
        }
        """;

    [Fact]
    public async Task onlyWhatACompositionRootBuildsMustNotAsk()
    {
        var game = CSharpCompilation.Create("Game", [CSharpSyntaxTree.ParseText(GAME)], [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)],
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        Assert.Empty(game.GetDiagnostics().Where(static one => one.Severity == DiagnosticSeverity.Error));
        var found = await game.WithAnalyzers([new HandedServicesAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(
            [
                "Calendar asks for String, but ClockServices builds it",
                "Clock asks for String, but ClockServices builds it",
                "Garden asks for IServiceLocator, but GardenRoot builds it",
            ],
            found.Select(static one => one.GetMessage().Split(" and ")[0]).Order());
    }
}
