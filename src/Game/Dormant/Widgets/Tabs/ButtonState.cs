using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.Widgets.Tabs;

/// <summary>A button with marks for being usable, being locked, and leading to something new.</summary>
public sealed class ButtonState : Button
{
    public List<SceneObject> ActiveList { get; set; } = [];

    public List<SceneObject> DisactiveList { get; set; } = [];

    public List<SceneObject> NewList { get; set; } = [];

    public bool StateActive
    {
        get;
        set
        {
            field = Interactable = value;
            ActiveList.ForEach(item => item.Active = value);
            DisactiveList.ForEach(item => item.Active = !value);
        }
    } = true;

    public bool StateNew
    {
        get;
        set
        {
            field = value;
            NewList.ForEach(item => item.Active = value);
        }
    }

    /// <summary>A layout sets the states before the lists are there.</summary>
    protected override void OnCreate() => (StateActive, StateNew) = (StateActive, StateNew);
}
