namespace Velmora.Engine;

/// <summary>One drawable in the drawing order, with what its surroundings hand down to it.</summary>
internal readonly record struct DrawItem(Drawable drawable, float alpha, int clip);
