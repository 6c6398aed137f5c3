namespace Hexbond.Benchmarks.Window;

/// <summary>How much memory the game holds at the menu, after one, ten and twenty matches against the bot.</summary>
internal static class MatchMemory
{
    private const int Matches = 20;

    public static Task MeasureAsync()
    {
        using var player = new WindowedPlayer();
        for (var match = 1; match <= Matches; match++)
        {
            // Two frames a second are enough to upload all that a match shows.
            player.DrawInterval = 30;
            player.Client.EnterMatch();
            player.PlayMatch();
            player.Client.WaitForMenu();
            if (match is not (1 or Matches / 2 or Matches))
                continue;

            // The renderer frees a mesh when it has been out of sight for ten to twenty seconds.
            player.DrawInterval = 1;
            player.Client.Wait(21);
            var heap = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine(
                $"After match {match}: {Environment.WorkingSet >> 20} MB resident, {heap >> 20} MB managed");
        }

        return Task.CompletedTask;
    }
}
