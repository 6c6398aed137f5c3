using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Gallery.Sounds;

public sealed class SoundRow : Component
{
    private string _path = "";
    private Action<string>? _play;

    [Child]
    public Text SoundName { get; set; } = null!;

    public void Show(string path, Action<string> play)
    {
        (_path, _play) = (path, play);
        SoundName.Content = path.Replace("event:/", "");
    }

    protected override void OnCreate() => Owner.Get<Button>()!.Clicked += () => _play?.Invoke(_path);
}
