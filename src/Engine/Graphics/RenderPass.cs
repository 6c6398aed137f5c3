namespace Hexbond.Engine.Graphics;

/// <summary>
/// A wish to send a camera's whole picture through some materials, one after the other. Wishes are kept on the
/// <see cref="Stage"/>; no window of ours fulfils them so far.
/// </summary>
public sealed record RenderPass(string Name, IReadOnlyList<Material> Materials);
