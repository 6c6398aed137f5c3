using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;

namespace Hexbond.Game.Dormant.Widgets.Items;

/// <summary>A row of stars, and if wanted a preview of the next one to gain.</summary>
public sealed class UIStarGroup : Component
{
    private SceneObject[]? _fullStars;
    private SceneObject[] _previewStars = [];

    /// <summary>Its children are the stars.</summary>
    [Child]
    public SceneObject FullStarRect { get; set; } = null!;

    public bool PreStarUpShow { get; set; }

    /// <summary>Its children are the previews, one for each star.</summary>
    public SceneObject? PreStarRect { get; set; }

    [NotAuthored]
    public int CurCount
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
        }
    }

    public void Init()
    {
        _fullStars = [.. FullStarRect.Children];
        _previewStars = PreStarUpShow ? [.. PreStarRect!.Children] : [];
    }

    public void Refresh()
    {
        if (_fullStars is null)
            Init();
        foreach (var (index, star) in _fullStars!.Index())
            star.Active = index < CurCount;
        foreach (var (index, star) in _previewStars.Index())
            star.Active = index == CurCount;
    }
}
