/*
 * Silences two compiler warnings about unassigned members, CS0649 and CS8618, where the member
 * carries the Field attribute. The compiler hands over the warnings it has reported, and isField
 * looks up the declaration behind each of their places.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Velmora.Analyzer;

/// <summary>Members marked [Field] are filled from files, so the compiler need not miss their assignment.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FieldSuppressor : DiagnosticSuppressor
{
    private static readonly ImmutableArray<SuppressionDescriptor> _rules =
    [
        new("VELS01", "CS0649", "Filled from a file"),
        new("VELS02", "CS8618", "Filled from a file"),
    ];

    /// <inheritdoc/>
    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => _rules;

    /// <inheritdoc/>
    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        // CS8618 can be reported at a constructor, with the member only among the additional
        // places, so all of them are tried. First always finds a rule, as only warnings with the
        // supported ids are handed over.
        foreach (var diagnostic in context.ReportedDiagnostics)
            if (diagnostic.AdditionalLocations.Prepend(diagnostic.Location).Any(place => isField(context, place)))
                context.ReportSuppression(Suppression.Create(_rules.First(x => x.SuppressedDiagnosticId == diagnostic.Id), diagnostic));
    }

    private static bool isField(SuppressionAnalysisContext context, Location place)
    {
        if (place.SourceTree is not { } tree)
            return false;
        var node = tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan);
        // Only the attribute's class name is compared, so its namespace doesn't matter.
        return context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken) is { } symbol
            && symbol.GetAttributes().Any(static x => x.AttributeClass?.Name == "FieldAttribute");
    }
}
