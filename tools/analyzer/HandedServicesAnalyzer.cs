/*
 * Collects three kinds of facts while the compilation is analysed: which type builds which, which
 * type asks the session for a service, and which type registers services. Only at the end, when
 * all of them are known, does report work out the composition roots and warn about each question
 * from a type that a root builds. Facts are booked on the outermost type, so nested classes and
 * lambdas count as part of the class around them.
 */
using System.Collections.Concurrent;
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Velmora.Analyzer;

/// <summary>
/// Finds who asks the session for a service though a composition root builds it, and so can hand it over. A composition root is
/// whatever has the registry and registers services or contexts; what it builds is what it makes with "new", or with a call that
/// does so for it, such as createWithInjection. Components can be handed nothing before they begin, and may ask.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class HandedServicesAnalyzer : DiagnosticAnalyzer
{
    /// <summary>
    /// The tag tells Roslyn that this warning comes only from the action at the end of a
    /// compilation.
    /// </summary>
    private static readonly DiagnosticDescriptor _rule = new(
        "VEL003", "What a composition root builds is handed its services",
        "{0} asks for {2}, but {1} builds it and can hand that over: as an argument, or in a field marked [InjectFromServiceLocator]",
        "Game", DiagnosticSeverity.Warning, true, customTags: WellKnownDiagnosticTags.CompilationEnd);

    /// <inheritdoc/>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [_rule];

    /// <inheritdoc/>
    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // Both types are looked up in the assembly being compiled, not in its references.
            // Other projects therefore stop here and register nothing.
            var game = start.Compilation.Assembly;
            if (game.GetTypeByMetadataName("Velmora.Game.App.Session.GameSession") is not { } session
                || game.GetTypeByMetadataName("Velmora.Game.Core.Registry.IServiceLocator") is not { } registry)
                return;
            // One collection per compilation, so no facts pass from one to the next.
            var findings = new Findings(session, registry);
            start.RegisterOperationAction(x => findings.addBuilt(x, x.Operation.Type), OperationKind.ObjectCreation);
            start.RegisterOperationAction(x => findings.addCall(x, ((IInvocationOperation)x.Operation).TargetMethod), OperationKind.Invocation);
            // Such as services.createWithInjection<Clock> without a call.
            start.RegisterOperationAction(
                x => findings.addCall(x, ((IMethodReferenceOperation)x.Operation).Method), OperationKind.MethodReference);
            start.RegisterCompilationEndAction(findings.report);
        });
    }

    /// <summary>
    /// The add methods are called from several threads and in any order, hence the concurrent
    /// collections and no conclusions before report.
    /// </summary>
    private sealed class Findings(INamedTypeSymbol session, INamedTypeSymbol registry)
    {
        /// <summary>
        /// Used as a set: the byte means nothing, and adding a type twice changes nothing.
        /// </summary>
        private readonly ConcurrentDictionary<ISymbol, byte> _registering = new(SymbolEqualityComparer.Default);
        private readonly ConcurrentBag<(INamedTypeSymbol builder, ISymbol built)> _built = [];
        private readonly ConcurrentBag<(INamedTypeSymbol asking, string service, Location place)> _questions = [];

        public void addBuilt(OperationAnalysisContext context, ITypeSymbol? type)
        {
            // Only types of the game's own assembly are kept. A null type fails the comparison, so
            // it never reaches the Add. The original definition makes all versions of a generic
            // type count as one.
            if (isSame(type?.ContainingAssembly, session.ContainingAssembly))
                _built.Add((outermost(context), type!.OriginalDefinition));
        }

        public void addCall(OperationAnalysisContext context, IMethodSymbol method)
        {
            // The three names form one pattern, so the check of the containing type applies to
            // each of them.
            if (method.Name is "service" or "getServiceLocator" or "getModel" && isSame(method.ContainingType, session))
                _questions.Add((outermost(context), method.ReturnType.Name, context.Operation.Syntax.GetLocation()));
            // The receiver isn't checked here; isRoot later asks whether the type has the registry
            // at all.
            if (method.Name is "registerService" or "registerContext")
                _registering.TryAdd(outermost(context), 0);
            // A type parameter with the new() constraint lets the method create its argument. So
            // createWithInjection<Clock> counts as if the caller had written new Clock().
            for (var i = 0; i < method.TypeParameters.Length; i++)
                if (method.TypeParameters[i].HasConstructorConstraint)
                    addBuilt(context, method.TypeArguments[i]);
        }

        public void report(CompilationAnalysisContext context)
        {
            // A root must have built something, so only the builders need to be tested.
            var roots = _built.Select(static x => x.builder).Distinct<INamedTypeSymbol>(SymbolEqualityComparer.Default).Where(isRoot)
                .ToImmutableHashSet<ISymbol>(SymbolEqualityComparer.Default);
            var builders = _built.Where(x => roots.Contains(x.builder))
                .ToLookup(static x => x.built, static x => x.builder.Name, SymbolEqualityComparer.Default);
            // Several roots may build the same type; Min takes the first name in order, App before
            // GameRoot, so the message doesn't depend on thread timing. Without a builder the
            // lookup is empty, Min gives null and the question is passed over.
            foreach (var (asking, service, place) in _questions)
                if (builders[asking].Min() is { } builder && !roots.Contains(asking) && !isComponent(asking))
                    context.ReportDiagnostic(Diagnostic.Create(_rule, place, asking.Name, builder, service));
        }

        /// <summary>
        /// Either the marker interface is enough, or registering and having the registry must come
        /// together. A component is never a root.
        /// </summary>
        private bool isRoot(INamedTypeSymbol type) => !isComponent(type)
            && (type.AllInterfaces.Any(static x => x.Name == "ICompositionRoot") || _registering.ContainsKey(type) && hasRegistry(type));

        /// <summary>
        /// Looks at the type's own fields and at the parameters of its methods and constructors,
        /// not at what it inherits.
        /// </summary>
        private bool hasRegistry(INamedTypeSymbol type) => type.GetMembers().Any(x => x is IFieldSymbol field && isSame(field.Type, registry)
            || x is IMethodSymbol method && method.Parameters.Any(one => isSame(one.Type, registry)));

        private static bool isComponent(INamedTypeSymbol type)
        {
            // Starts with the type itself and goes up its base classes, comparing names only.
            for (var one = type; one != null; one = one.BaseType)
                if (one.Name == "Component")
                    return true;
            return false;
        }

        private static bool isSame(ISymbol? one, ISymbol other) => SymbolEqualityComparer.Default.Equals(one, other);

        private static INamedTypeSymbol outermost(OperationAnalysisContext context)
        {
            // The containing symbol is usually a method or a field, whose type is taken. From
            // there the loop climbs outwards: code in Shop.Loader.Step is booked on Shop.
            var type = context.ContainingSymbol as INamedTypeSymbol ?? context.ContainingSymbol.ContainingType;
            while (type.ContainingType != null)
                type = type.ContainingType;
            return type.OriginalDefinition;
        }
    }
}
