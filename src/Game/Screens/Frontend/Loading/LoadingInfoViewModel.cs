using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;

namespace Hexbond.Game.Screens.Frontend.Loading;

/// <summary>The two players of an online battle, and how far each has loaded.</summary>
public sealed partial class LoadingInfoViewModel(long selfID, long otherID) : ObservableObject
{
    public string SelfID { get; } = selfID.ToString(CultureInfo.InvariantCulture);
    public string OtherID { get; } = otherID.ToString(CultureInfo.InvariantCulture);

    [ObservableProperty]
    public partial string SelfLoad { get; private set; } = "";

    [ObservableProperty]
    public partial string OtherLoad { get; private set; } = "";

    public void SetLoadProgressInfo(IList<long> uids, IList<float> progresses)
    {
        foreach (var (uid, progress) in uids.Zip(progresses))
        {
            var text = ((int)progress).ToString(CultureInfo.InvariantCulture);
            if (uid == selfID)
                SelfLoad = text;
            else
                OtherLoad = text;
        }
    }
}
