using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;
using Hexbond.Simulation.Battle.Units.Buffs;

namespace Hexbond.Game.Screens.Battle.Fetters;

/// <summary>
/// One fetter with the values of the level that it has reached. The panel is as high as its texts need.
/// </summary>
public sealed class FetterPanel : AppComponent
{
    private const float Gap = 8;
    private const float BottomMargin = 18.6f;

    [Child] public Image Icon { get; set; } = null!;
    [Child] public Text TxtName { get; set; } = null!;
    [Child] public Text TxtType { get; set; } = null!;
    [Child] public Text TxtDes { get; set; } = null!;
    [Child] public Text TxtTitle { get; set; } = null!;

    public void Init(FetterInfo info)
    {
        var (fetter, language) = (info.Fetter, GameEntry.Language);
        Icon.Sprite = GameEntry.SmallFetterIcon(fetter.Id);
        TxtName.Content = $" {language.LOC_CONTENT(fetter.FetterDesID1)}({info.FetterCount}/{fetter.Heads[^1]})";
        TxtType.Content = " " + language.LOC_CONTENT(fetter.FetterDesID2);
        TxtDes.Content = language.LOC_CONTENT(fetter.FetterDesID5);

        var titles = language.LOC_CONTENT(fetter.FetterDesID3).Split(',');
        var values = fetter.ParamList.GetRange((info.CalcFetterLevel() - 1) * fetter.Title.Count, fetter.Title.Count);
        var line = string.Concat(values.Select((value, index) => $"{titles[index]} {value}  "));
        TxtTitle.Content = $"<color='#e89300'>{line}</color>".Replace("/n/", "\n");
        FitHeight();
    }

    private void FitHeight()
    {
        var top = TxtDes.RectTransform.AnchoredPosition.Y - TxtDes.PreferredSize.Y - Gap;
        TxtTitle.RectTransform.AnchoredPosition = TxtTitle.RectTransform.AnchoredPosition with { Y = top };
        var box = Owner.Get<RectTransform>()!;
        box.Resize(box.Size with { Y = TxtTitle.PreferredSize.Y - top + BottomMargin });
    }
}
