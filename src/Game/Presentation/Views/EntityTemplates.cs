using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Particles;
using Hexbond.Engine.Scenes;
using Hexbond.Game.App;
using Hexbond.Game.Presentation.Content;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Presentation.Views;

/// <summary>
/// Serves the models of entities as assets: a hero's from its look, an effect's from its file, and the bullet's.
/// </summary>
internal sealed class EntityTemplates
{
    private const string BulletPath = "Bullets/1";

    private readonly EngineHost _host;
    private readonly FigureFactory _figures;

    private EntityTemplates(EngineHost host) => (_host, _figures) = (host, new FigureFactory(host));

    public static void Serve(EngineHost host)
    {
        host.Assets.AddKind(file => LookReader.Read<EmitterSettings[]>(file.ReadText()), ".effect.json");
        host.Assets.AddSource(new EntityTemplates(host).Find);
    }

    private SceneObject? Find(string asset)
    {
        const string folder = "Art/Entities/";
        if (!asset.StartsWith(folder, StringComparison.Ordinal))
            return null;
        var path = asset[folder.Length..];
        if (path == BulletPath)
            return Bullet();
        if (_host.Assets.Has<FigureLook>(asset))
            return Figure(path);
        return _host.Assets.Has<EmitterSettings[]>(asset) ? Effect(path) : null;
    }

    private SceneObject Bullet()
    {
        var bullet = new SceneObject(_host, BulletPath);
        bullet.Add(new MeshView { Enabled = false });
        return bullet;
    }

    private SceneObject Figure(string path)
    {
        var figure = _figures.CreateTemplate(path);
        BattleFigure.Dress(figure, _figures.LookOf(path), Effect("Effects/Steps"), Effect("Effects/Soul"));
        return figure;
    }

    private SceneObject Effect(string path)
    {
        var effect = new SceneObject(_host, path);
        var emitters = effect.Add<ParticleEffect>().Emitters;
        foreach (var settings in _host.Assets.Load<EmitterSettings[]>(AssetUtility.GetEntityAsset(path)) ?? [])
            emitters.Add((ParticleEmitter)effect.AddChild("Emitter").Add(new ParticleEmitter { Settings = settings }));
        return effect;
    }
}
