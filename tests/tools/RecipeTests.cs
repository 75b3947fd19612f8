using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Tools;

/// <summary>What newcomers are told to copy fits the game of today.</summary>
public sealed partial class RecipeTests
{
    private const string USINGS = """
        global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq; global using System.Threading.Tasks;
        global using Velmora.Engine; global using static Velmora.Engine.Lifetime;
        """;

    [Fact]
    public void theEventToCopyCompiles()
    {
        var text = File.ReadAllText(Path.Combine(AssetFolder.find().assets, "..", "docs", "picnic.md"));
        // Its number is the one thing that is not among its files.
        var files = codeFile().Matches(text)
            .Select(static file => file.Groups[1].Value.Replace("GameEventType.Picnic", "(GameEventType)99")).Append(USINGS);
        var known = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(static path => MetadataReference.CreateFromFile(path));
        var recipe = CSharpCompilation.Create("Recipe", files.Select(static file => CSharpSyntaxTree.ParseText(file)), known,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        Assert.True(recipe.SyntaxTrees.Length > 15);
        Assert.Empty(recipe.GetDiagnostics().Where(static one => one.Severity >= DiagnosticSeverity.Warning && one.Location.IsInSource));
    }

    [GeneratedRegex(@"^`src/[^`]+`[^\n]*\n\n```csharp\n(.*?)^```", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex codeFile();
}
