using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Dormant.Channel;

namespace Hexbond.Game.Dormant.Screens.Lobby;

/// <summary>The larger lobby: the player's role, the present task, and the view models of its panels.</summary>
public sealed partial class MainViewModel : OptionBase
{
    private readonly Dictionary<string, OptionBase?> _subViewModels = [];
    private bool _isSettingOpen;

    public MainViewModel(GameEntry gameEntry) : base(gameEntry)
    {
        Channel = gameEntry.Network.GetNetworkChannel(Constant.NetWork.MainChannel);
        RoleViewModel = gameEntry.Role.GetRoleData();
        OpenSettingCmd = new RelayCommand(OpenSettingWindow, () => !_isSettingOpen);
    }

    public INetworkChannel? Channel { get; }

    public RoleViewModel? RoleViewModel { get; }

    public IRelayCommand OpenSettingCmd { get; }

    /// <summary>There is no photo mode for it to open.</summary>
    public IRelayCommand OpenPhotoCmd { get; } = new RelayCommand(() => { });

    [ObservableProperty]
    public partial bool ChapterSaving { get; set; }

    [ObservableProperty]
    public partial string TaskName { get; set; } = "";

    [ObservableProperty]
    public partial string TaskLevel { get; set; } = "";

    [ObservableProperty]
    public partial bool HasTask { get; set; }

    public static string GetFullName<T>() => typeof(T).FullName!;

    /// <summary>The first one of a type stays.</summary>
    public void AddViewModel<T>(OptionBase? viewModel) where T : OptionBase =>
        _subViewModels.TryAdd(GetFullName<T>(), viewModel);

    /// <exception cref="InvalidCastException">Something else was added under this type.</exception>
    public T? GetViewModel<T>() where T : OptionBase => (T?)_subViewModels.GetValueOrDefault(GetFullName<T>());

    public Task TestDraw() => AlertDialog.Show(GameEntry, "广告", "看不看广告", "立即前往");

    public void OpenSettingWindow()
    {
        _isSettingOpen = true;
        OpenSettingCmd.NotifyCanExecuteChanged();
    }
}
