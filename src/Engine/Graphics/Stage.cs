using Hexbond.Engine.Graphics.Particles;

namespace Hexbond.Engine.Graphics;

/// <summary>The enabled 3D components: what the renderer draws. They register and unregister themselves.</summary>
public sealed class Stage
{
    private readonly List<Camera> _cameras = [];
    private readonly List<MeshView> _meshes = [];
    private readonly List<ParticleEmitter> _emitters = [];
    private readonly List<Sun> _suns = [];

    public IReadOnlyList<Camera> Cameras => _cameras;
    public IReadOnlyList<MeshView> Meshes => _meshes;
    public IReadOnlyList<ParticleEmitter> Emitters => _emitters;

    public List<PostProcessFeature> Features { get; } = [];

    public DebugLines DebugLines { get; } = new();

    /// <summary>The camera that shows the window: the first of those with the highest priority.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in _cameras)
            {
                if (camera.TargetTexture is null && (main is null || camera.Priority > main.Priority))
                    main = camera;
            }

            return main;
        }
    }

    /// <summary>The first sun that the camera shows: a portrait may have a light of its own.</summary>
    public Sun? SunOf(Camera camera) => _suns.Find(camera.IsVisible);

    internal void Add(object component) => ListOf(component).Add(component);

    internal void Remove(object component) => ListOf(component).Remove(component);

    private System.Collections.IList ListOf(object component) => component switch
    {
        Camera => _cameras,
        MeshView => _meshes,
        ParticleEmitter => _emitters,
        Sun => _suns,
        _ => throw new ArgumentException($"A {component.GetType().Name} has no place on the stage.", nameof(component)),
    };
}
