using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.BindPoints;
using Hexbond.Game.Presentation.Content;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Makes heroes that can be seen, from the name of their look.</summary>
public sealed class FigureFactory
{
    private const string Looks = "Art/Entities/";
    private const string Clips = "Art/Figures/";
    private readonly EngineHost _host;
    private readonly Dictionary<(string, float), MeshData> _meshes = [];

    public FigureFactory(EngineHost host)
    {
        _host = host;
        host.Assets.AddKind(file => LookReader.Read<FigureLook>(file.ReadText()), ".look.json");
        host.Assets.AddKind(file => ClipReader.Read(file.ReadText(), FigureSkeleton.Shared, TextOf), ".clips");

        string TextOf(string name) => host.Assets.Load<string>($"{Clips}{name}.clips")
            ?? throw new FormatException($"there is no file '{name}.clips'.");
    }

    /// <param name="name">The path in the hero's table row, such as "Heroes/Pip".</param>
    public FigureLook LookOf(string name) =>
        _host.Assets.Load<FigureLook>(Looks + name) ?? throw new KeyNotFoundException($"There is no figure '{name}'.");

    /// <summary>The look of a hero, also of one that has fallen; null for other entities.</summary>
    public static FigureLook? LookOf(EngineHost host, BaseEntity entity) =>
        entity is HeroEntity hero ? host.Assets.Load<FigureLook>(Looks + hero.DrHero.Path) : null;

    /// <summary>A figure that stands at its parent's position.</summary>
    public SceneObject Create(string name, SceneObject? parent = null, float detail = FigureBuilder.BoardDetail)
    {
        var figure = CreateTemplate(name, detail).Instantiate(parent);
        figure.Get<Animator>()!.Play("stand");
        return figure;
    }

    /// <summary>A figure that is in no scene, with the bind points that effects and bars look for.</summary>
    public SceneObject CreateTemplate(string name, float detail = FigureBuilder.BoardDetail)
    {
        var look = LookOf(name);
        var figure = new SceneObject(_host, name);
        figure.Add(new Animator
        {
            Skeleton = FigureSkeleton.Shared,
            Clips = _host.Assets.Load<ClipSet>(Clips + look.Clips)
                ?? throw new KeyNotFoundException($"The figure '{name}' has no clips."),
        });
        var view = figure.Add<MeshView>();
        view.Mesh = MeshOf(name, look, detail);
        view.ShadowMesh = MeshOf(name, look, FigureBuilder.ShadowDetail);
        AddBindPoints(figure.Add<EntityBoneView>(), look);
        return figure;
    }

    private static void AddBindPoints(EntityBoneView points, FigureLook look)
    {
        points.Add("Origin", Vector3.Zero);

        // The bar rests on the head, and across a high hat: any higher, it would cover the face of the hero behind.
        points.Add("HPRoot", new Vector3(0, MathF.Min(look.Height, 1.6f) - 0.2f, 0));
        points.Add("Icon", new Vector3(0, 1.04f, 0.05f), (int)FigureBone.Head);
        points.Add("Chest", new Vector3(0, 0.6f, 0.1f), (int)FigureBone.Chest);
        points.Add("HandRight", new Vector3(0.2f, 0.37f, 0.02f), (int)FigureBone.HandR);
        points.Add("HandLeft", new Vector3(-0.2f, 0.37f, 0.02f), (int)FigureBone.HandL);
        points.Add("WeaponTip", TipOf(look.Right), (int)FigureBone.GearR);
    }

    private static Vector3 TipOf(Gear gear) => gear switch
    {
        Gear.Staff => new Vector3(0.2f, 0.66f, 0.83f),
        Gear.Sword or Gear.Axe => new Vector3(0.2f, 0.37f, 0.85f),
        _ => new Vector3(0.2f, 0.37f, 0.4f),
    };

    private MeshData MeshOf(string name, FigureLook look, float detail) =>
        _meshes.TryGetValue((name, detail), out var mesh)
            ? mesh
            : _meshes[(name, detail)] = FigureBuilder.Build(look, detail);
}
