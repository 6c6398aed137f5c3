using Hexbond.Engine.Graphics.Commands;
using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// Sends the main camera's whole picture through a material. It works while it is among the stage's features, and the
/// window draws it.
/// </summary>
public sealed class PostProcessFeature(string name, PostProcessSettings settings)
{
    public PostProcessSettings Settings => settings;

    public CustomRenderPass ScriptablePass => field ??= Create();

    public CustomRenderPass Create() => new(name, settings);

    /// <summary>Once for each camera and frame: queues the pass, if it has anything to draw with.</summary>
    public void AddRenderPasses(ICollection<CustomRenderPass> renderer, Log log)
    {
        if (settings.Material is not { Count: > 0 })
        {
            log.Warning($"{nameof(PostProcessFeature)}组件缺少材质球");
            return;
        }

        ScriptablePass.Setup(RenderTargetHandle.CameraColor);
        renderer.Add(ScriptablePass);
    }
}

/// <summary>What a <see cref="PostProcessFeature"/> draws with, and when.</summary>
public sealed class PostProcessSettings
{
    /// <summary>Their shaders are fragment shaders that read the texture "mainTexture".</summary>
    public List<Material?>? Material { get; set; } = [];

    public RenderPassEvent RenderPassEvent { get; set; } = RenderPassEvent.AfterRenderingTransparents;
}

/// <summary>When a pass runs; the lower number comes first.</summary>
public enum RenderPassEvent
{
    AfterRenderingTransparents = 500,
    AfterRenderingPostProcessing = 600,
}
