/*
 * Warns about static fields, properties and events that can be given a new value while the process
 * runs. Each kind has its own check, because the compiler stores automatic properties and events
 * in hidden fields. The checks divide the cases so that a piece of state is reported once, under
 * the name that stands in the source. The Memo attribute exempts a member in all three.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Velmora.Analyzer;

/// <summary>Keeps state in the running game instead of the process, so that every test starts a fresh one.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StaticStateAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor _rule = new(
        "VEL002", "State belongs to the running game",
        "{0} outlives the game: keep it in a Shared<T>, or mark it [Memo] if it only remembers what is the same for every game", "Game",
        DiagnosticSeverity.Warning, true);

    /// <inheritdoc/>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [_rule];

    /// <inheritdoc/>
    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSymbolAction(static x => check(x, (IFieldSymbol)x.Symbol), SymbolKind.Field);
        context.RegisterSymbolAction(static x => check(x, (IPropertySymbol)x.Symbol), SymbolKind.Property);
        context.RegisterSymbolAction(static x => check(x, (IEventSymbol)x.Symbol), SymbolKind.Event);
    }

    private static void check(SymbolAnalysisContext context, IFieldSymbol field)
    {
        // Constants and readonly fields can't be reassigned. Implicitly declared fields are
        // skipped because the checks for properties and events report the member they belong to.
        if (field is { IsStatic: true, IsConst: false, IsImplicitlyDeclared: false, IsReadOnly: false } && !isMemo(field))
            report(context, field);
    }

    private static void check(SymbolAnalysisContext context, IPropertySymbol property)
    {
        // An automatic property is known by the hidden field associated with it. With { get; }
        // alone that field is readonly and the property passes; { get; set; } is reported. A
        // property with written accessors holds nothing itself, and the field it uses is checked
        // on its own.
        var isAutomatic = property.ContainingType.GetMembers()
            .Any(x => x is IFieldSymbol { IsReadOnly: false } field
                && SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, property));
        if (property is { IsStatic: true, SetMethod: not null } && isAutomatic && !isMemo(property))
            report(context, property);
    }

    private static void check(SymbolAnalysisContext context, IEventSymbol @event)
    {
        // An event without written accessors gets an implicit add method and a hidden delegate
        // field. One with its own add and remove keeps its handlers elsewhere, where the field
        // check sees them.
        var isAutomatic = @event.AddMethod is { IsImplicitlyDeclared: true };
        if (@event.IsStatic && isAutomatic && !isMemo(@event))
            report(context, @event);
    }

    /// <summary>
    /// Only the class name of the attribute counts, in whatever namespace it is declared.
    /// </summary>
    private static bool isMemo(ISymbol symbol) => symbol.GetAttributes().Any(static x => x.AttributeClass?.Name == "MemoAttribute");

    /// <summary>
    /// The warning stands at the first declaration and names the member with its type, as in
    /// Cache.items.
    /// </summary>
    private static void report(SymbolAnalysisContext context, ISymbol symbol) =>
        context.ReportDiagnostic(Diagnostic.Create(_rule, symbol.Locations[0], symbol.ContainingType.Name + "." + symbol.Name));
}
