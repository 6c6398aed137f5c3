using CommunityToolkit.Mvvm.ComponentModel;

namespace Hexbond.Gallery.Sample;

public sealed partial class SampleHero(string name, string icon) : ObservableObject
{
    public string Name { get; } = name;
    public string Icon { get; } = icon;

    [ObservableProperty]
    public partial int Level { get; set; } = 1;
}
