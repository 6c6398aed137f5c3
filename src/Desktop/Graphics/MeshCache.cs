using Hexbond.Engine.Graphics.Meshes;

namespace Hexbond.Desktop.Graphics;

/// <summary>Uploads meshes when they are first drawn, and frees those that have long been unused.</summary>
internal sealed class MeshCache : IDisposable
{
    private const int FramesOutOfSight = 600;
    private readonly Dictionary<MeshData, GpuMesh> _meshes = [];
    private int _frame;

    public GpuMesh Get(MeshData mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var loaded))
            _meshes[mesh] = loaded = new GpuMesh(mesh);
        loaded.LastUse = _frame;
        return loaded;
    }

    public void EndFrame()
    {
        if (++_frame % FramesOutOfSight != 0)
            return;
        var count = _meshes.Count;
        foreach (var (mesh, loaded) in _meshes)
        {
            if (loaded.LastUse >= _frame - FramesOutOfSight)
                continue;
            loaded.Dispose();
            _meshes.Remove(mesh);
        }

        if (_meshes.Count < count)
            NativeHeap.Trim();
    }

    public void Dispose()
    {
        foreach (var mesh in _meshes.Values)
            mesh.Dispose();
    }
}
