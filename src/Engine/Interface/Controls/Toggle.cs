using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface.Controls;

/// <summary>Is on or off, and changes with a click. Of those that share a group, one is on.</summary>
public class Toggle : Pressable
{
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                SwitchOthersOff();
            ShowMark();
            Changed?.Invoke(value);
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>The object above that holds all toggles of which only one can be on.</summary>
    public SceneObject? Group { get; set; }

    public override void Press() => IsOn = Group is not null || !IsOn;

    protected override void OnEnable() => ShowMark();

    private void ShowMark()
    {
        if (Mark is not null)
            Mark.Active = IsOn;
    }

    private void SwitchOthersOff()
    {
        foreach (Toggle other in Group?.GetAllInChildren<Toggle>(includeInactive: true) ?? [])
        {
            if (other != this && other.Group == Group)
                other.IsOn = false;
        }
    }
}
