using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Online.Account;

/// <summary>Keeps the count of free card draws. No server is asked, so every task is complete at once.</summary>
public interface ITaskService
{
    /// <returns>False, since nothing was fetched.</returns>
    Task<bool> RequestTaskData();

    /// <summary>Uses up a draw.</summary>
    Task<bool> RequestDrawResult();

    /// <summary>An advert was watched to its end, which earns a draw.</summary>
    Task<bool> RequestADFinish();

    TaskViewModel GetTaskData();
}

/// <inheritdoc cref="ITaskService"/>
public sealed class TaskService(GameEntry gameEntry) : ITaskService
{
    private const int FreeDraws = 3;

    private readonly TaskViewModel _taskViewModel = new(gameEntry);

    public Task<bool> RequestTaskData() => SetDraws(FreeDraws, result: false);

    public Task<bool> RequestDrawResult() => SetDraws(_taskViewModel.FreeDrawCount - 1, result: true);

    public Task<bool> RequestADFinish() => SetDraws(_taskViewModel.FreeDrawCount + 1, result: true);

    public TaskViewModel GetTaskData() => _taskViewModel;

    private Task<bool> SetDraws(int count, bool result)
    {
        _taskViewModel.UpdateFreeDrawCount(count);
        return Task.FromResult(result);
    }
}

/// <summary>What a task window would show.</summary>
public sealed partial class TaskViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    [ObservableProperty]
    public partial int FreeDrawCount { get; set; }

    public void UpdateFreeDrawCount(int count) => FreeDrawCount = count;
}
