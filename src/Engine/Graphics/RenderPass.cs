namespace Hexbond.Engine.Graphics;

/// <summary>
/// A request for post-processing: a camera's image goes through these materials, one after the other. Requests are kept
/// on the <see cref="Stage"/>; our renderer doesn't draw them.
/// </summary>
public sealed record RenderPass(string Name, IReadOnlyList<Material> Materials);
