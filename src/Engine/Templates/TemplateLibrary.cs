using System.Xml.Linq;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Audio.Music;
using Hexbond.Engine.Audio.Synthesis;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Templates;

/// <summary>
/// Lets the asset library read templates from files, and brings later edits to what stands in the scenes.
/// </summary>
public sealed class TemplateLibrary
{
    private readonly EngineHost _host;

    internal TemplateLibrary(EngineHost host)
    {
        _host = host;
        host.Assets.AddKind(file => new Styles(MarkupFile.Read(file)), ".xml");
        host.Assets.AddKind(Read, ".xml");
    }

    /// <summary>
    /// Reads the files of everything that stands in the scenes again, and those of sounds when they are next played.
    /// Only what was edited changes: texts and switches that the game has set since stay. A file with a fault leaves
    /// one message and its window as it was.
    /// </summary>
    public void Reload()
    {
        _host.Assets.Forget<Styles>();
        _host.Assets.Forget<SpriteSheet>();
        _host.Assets.Forget<Sprite>();
        _host.Assets.Forget<SceneObject>();
        _host.Assets.Forget<SoundSheet>();
        _host.Assets.Forget<Tune>();
        foreach (var same in _host.Scenes.FindAll<TemplateOrigin>(includeInactive: true)
            .GroupBy(origin => origin.Version.Path))
        {
            _host.Log.Guard(() => Renew(same));
        }
    }

    private void Renew(IGrouping<string, TemplateOrigin> standing)
    {
        if (_host.Assets.Load<SceneObject>(standing.Key) is not { } edited)
            return;
        foreach (var origin in standing.Where(origin => !origin.IsDestroyed))
        {
            TemplateHotReload.Apply(origin.Version.Template, edited, origin.Owner);
            origin.Version = new TemplateVersion(standing.Key, edited);
        }
    }

    private SceneObject Read(AssetFile file)
    {
        var styles = _host.Assets.Load<Styles>(Styles.Path) ?? new Styles(new XElement("styles"));
        var template = new TemplateReader(_host, file.Path, styles).Read(MarkupFile.Read(file));
        var origin = template.Get<TemplateOrigin>() ?? template.Add<TemplateOrigin>();
        origin.Version = new TemplateVersion(file.Path, template);
        return template;
    }
}
