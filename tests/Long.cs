using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.All)]
[assembly: TestCollectionOrderer(typeof(Velmora.Tests.LongestFirst))]

namespace Velmora.Tests;

/// <summary>For tests of ten seconds and more: they start first, since the whole run waits for the last one.</summary>
[CollectionDefinition(nameof(Long))]
public sealed class Long;

/// <summary>Then come whole games, and what takes no time fills the gaps at the end.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        [.. testCollections.OrderByDescending(static x => x.TestCollectionDisplayName == nameof(Long))
            .ThenByDescending(static x => x.TestCollectionDisplayName.Contains(".Desktop."))];
}
