using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>An announcement as a list would show it.</summary>
public sealed partial class AnnouncementData : ObservableObject
{
    [ObservableProperty]
    public partial int Id { get; set; }

    [ObservableProperty]
    public partial int Type { get; set; }

    /// <summary>Two digits.</summary>
    [ObservableProperty]
    public partial string SendDateMonth { get; set; } = "";

    /// <summary>Two digits.</summary>
    [ObservableProperty]
    public partial string SendDateDay { get; set; } = "";

    [ObservableProperty]
    public partial DateTime ExpDate { get; set; }

    [ObservableProperty]
    public partial string Title { get; set; } = "";

    [ObservableProperty]
    public partial string ImagePath { get; set; } = "";

    [ObservableProperty]
    public partial string Content { get; set; } = "";

    [ObservableProperty]
    public partial bool IsRead { get; set; }

    public static AnnouncementData Create(AnnouncementDataSave dataSave) => new()
    {
        Id = dataSave.id,
        Type = dataSave.type,
        SendDateMonth = dataSave.sendDate.ToString("MM", CultureInfo.InvariantCulture),
        SendDateDay = dataSave.sendDate.ToString("dd", CultureInfo.InvariantCulture),
        ExpDate = dataSave.expDate,
        Title = dataSave.title,
        ImagePath = dataSave.imagePath,
        Content = dataSave.content,
        IsRead = dataSave.isRead,
    };
}

/// <summary>An announcement as it is stored; the names are its JSON keys.</summary>
public sealed record AnnouncementDataSave(
    int id, int type, DateTime sendDate, DateTime expDate, string title, string imagePath, string content, bool isRead);

/// <summary>All stored announcements.</summary>
public sealed record AnnouncementJsonData(List<AnnouncementDataSave> dataSaves);
