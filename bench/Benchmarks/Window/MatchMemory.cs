namespace Hexbond.Benchmarks.Window;

/// <summary>How much memory the game holds at the menu, after each of twenty matches against the bot.</summary>
internal static class MatchMemory
{
    private const int Matches = 20;

    public static Task MeasureAsync()
    {
        // Two frames a second are enough to upload all that a match shows.
        using var player = new WindowedPlayer { DrawInterval = 30 };
        for (var match = 1; match <= Matches; match++)
        {
            player.Client.EnterMatch();
            player.PlayMatch();
            player.Client.WaitForMenu();
            var heap = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine(
                $"After match {match}: {Environment.WorkingSet >> 20} MB resident, {heap >> 20} MB managed");
        }

        return Task.CompletedTask;
    }
}
