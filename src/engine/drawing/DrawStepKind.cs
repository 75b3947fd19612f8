namespace Velmora.Engine;

internal enum DrawStepKind
{
    /// <summary>Quads that are drawn in the same way.</summary>
    Quads,

    /// <summary>One colour over all that the limits leave.</summary>
    Fill,

    /// <summary>Shows what comes until its end only within a rectangle.</summary>
    Clip,

    /// <summary>Keeps what comes until its end apart from what is there already, so that shapes can be cut out of it.</summary>
    Layer,

    /// <summary>What comes until its end is a shape: the layer around it shows only there.</summary>
    Inside,

    /// <summary>What comes until its end is a shape: the layer around it shows everywhere else.</summary>
    Outside,

    /// <summary>Ends the last limit, layer or shape.</summary>
    End,
}
