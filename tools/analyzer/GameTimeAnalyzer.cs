/*
 * Warns where code takes time, delays, threads or random numbers from .NET instead of the engine.
 * Property reads, calls and object creations are each turned into a full name, which check looks
 * up in one table of replacements. ConfigureAwait(false) is the exception: it is recognised by its
 * argument and reported directly.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Velmora.Analyzer;

/// <summary>Keeps the game on its own clock, threads and chance, so that play, tests and replays see the same sequence.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class GameTimeAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor _rule = new(
        "VEL001", "Time, threads and chance come from the engine", "{0} follows the machine, not the game: use {1}", "Game",
        DiagnosticSeverity.Warning, true);

    /// <summary>
    /// The keys must be spelled as Roslyn displays a type, with its namespace, followed by a dot
    /// and the member. A bare type name such as System.Random stands for its creation with new.
    /// What isn't listed here is allowed, such as DateTime.UtcNow.
    /// </summary>
    private static readonly ImmutableDictionary<string, string> _instead = new Dictionary<string, string>
    {
        ["System.DateTime.Now"] = "World.current.clock.localNow",
        ["System.DateTime.Today"] = "World.current.clock.localNow",
        ["System.DateTimeOffset.Now"] = "World.current.clock.localNow",
        ["System.Threading.Tasks.Task.Delay"] = "Delay.seconds",
        ["System.Threading.Tasks.Task.Run"] = "World.current.loop.onWorker",
        ["System.Threading.Thread.Sleep"] = "Delay.seconds",
        ["System.Random.Shared"] = "World.current.rules or looks",
        ["System.Random"] = "World.current.rules or looks",
    }.ToImmutableDictionary();

    /// <inheritdoc/>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [_rule];

    /// <inheritdoc/>
    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // The callbacks may run at the same time, which works because they share only immutable
        // data.
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // The engine makes the game's time; the host serves many players in real time.
            if (start.Compilation.AssemblyName is "Velmora.Engine" or "Velmora.Host")
                return;
            // Task.Delay(5), for example, arrives as an invocation, becomes
            // System.Threading.Tasks.Task.Delay and is reported with the advice Delay.seconds.
            start.RegisterOperationAction(static x => checkMember(x, ((IPropertyReferenceOperation)x.Operation).Property),
                OperationKind.PropertyReference);
            start.RegisterOperationAction(static x => checkCall(x, (IInvocationOperation)x.Operation), OperationKind.Invocation);
            // A creation has no member to name, so the type alone is looked up. A missing type
            // gives an empty name, which is not in the table.
            start.RegisterOperationAction(static x => check(x, x.Operation.Type?.ToDisplayString() ?? "", "new Random"),
                OperationKind.ObjectCreation);
        });
    }

    private static void checkCall(OperationAnalysisContext context, IInvocationOperation call)
    {
        // The method exists on several awaitable types, so its name and a constant false are
        // compared instead of a full name. ConfigureAwait(true) goes on to the table, where
        // nothing matches.
        if (call.TargetMethod.Name == "ConfigureAwait" && call.Arguments.Length == 1
            && call.Arguments[0].Value.ConstantValue is { HasValue: true, Value: false })
            context.ReportDiagnostic(Diagnostic.Create(_rule, call.Syntax.GetLocation(), "ConfigureAwait(false)",
                "a plain await, which resumes on the game's loop"));
        else
            checkMember(context, call.TargetMethod);
    }

    /// <summary>
    /// Builds two names: the full one for the lookup, and a short one such as DateTime.Now for the
    /// message.
    /// </summary>
    private static void checkMember(OperationAnalysisContext context, ISymbol member) =>
        check(context, member.ContainingType?.ToDisplayString() + "." + member.Name, member.ContainingType?.Name + "." + member.Name);

    private static void check(OperationAnalysisContext context, string name, string shown)
    {
        if (_instead.TryGetValue(name, out var better))
            context.ReportDiagnostic(Diagnostic.Create(_rule, context.Operation.Syntax.GetLocation(), shown, better));
    }
}
