using Hexbond.Engine;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game;
using Hexbond.Game.App;
using Hexbond.Protocol;

namespace Hexbond.Gallery.Shell;

/// <summary>
/// One thing to look at and to try out. A person opens it from the list; a test opens the same and presses, types and
/// reads. It sits on the template of its name, or on an empty page when there is none.
/// </summary>
public abstract class GalleryPage : Component
{
    public const string ClientScene = "Gallery";

    public static IReadOnlyList<Type> All { get; } =
    [.. typeof(GalleryPage).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(GalleryPage)) && !type.IsAbstract)
        .OrderBy(TitleOf, StringComparer.Ordinal)];

    /// <summary>Whether the page has something on the stage, and not only in the interface.</summary>
    public virtual bool ShowsStage => false;

    /// <summary>
    /// A client of the page's own, with tables and texts but without a server. It starts when first asked for.
    /// </summary>
    public GameEntry GameEntry => Host.Services.TryResolve<GameEntry>() ?? StartClient();

    public static string TitleOf(Type page) => page.Name.Replace("Page", "");

    /// <summary>Opens a page inside another object and over all of it.</summary>
    public static GalleryPage Open(Type page, SceneObject parent)
    {
        var template = $"Art/UI/UIForms/Gallery/{TitleOf(page)}";
        if (parent.Host.Assets.Has<SceneObject>(template))
            return parent.Host.Assets.Load<SceneObject>(template)!.Instantiate(parent).Get<GalleryPage>()!;
        var made = parent.AddChild(TitleOf(page));
        made.Add<RectTransform>().Fill();
        return (GalleryPage)made.Add((Component)Activator.CreateInstance(page)!);
    }

    /// <summary>Opens the gallery with its list.</summary>
    public static GalleryFrame OpenFrame(EngineHost host)
    {
        var root = host.Scenes.Create("Gallery");
        root.Add<Canvas>();
        return host.Assets.Load<SceneObject>("Art/UI/UIForms/Gallery/Frame")!.Instantiate(root).Get<GalleryFrame>()!;
    }

    protected void OnClick(string button, Action action) => Owner.Find(button)!.Get<Button>()!.Clicked += action;

    private GameEntry StartClient()
    {
        Host.Services.Register(() => new TaskCompletionSource<ServerSettings>().Task);
        return GameEntry.Start(Host, new GameOptions { SceneName = ClientScene, OpensFirstWindow = false });
    }
}
