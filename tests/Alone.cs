using Xunit;

namespace Velmora.Tests;

/// <summary>
/// For tests that measure time or use what the whole process shares, such as
/// windows and sound devices: nothing else runs beside them.
/// </summary>
[CollectionDefinition(nameof(Alone), DisableParallelization = true)]
public sealed class Alone;
