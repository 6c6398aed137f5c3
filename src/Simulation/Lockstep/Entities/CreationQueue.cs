namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>
/// Requests that wait for the next logic step. A pass takes the last one first and leaves those that arrive while
/// it runs to the next pass.
/// </summary>
internal sealed class CreationQueue
{
    private List<EntityCreateData> _waiting = [];
    private List<EntityCreateData> _due = [];

    public void Add(EntityCreateData request) => _waiting.Add(request);

    public bool Cancel(int id) => Remove(_due, id) || Remove(_waiting, id);

    public void StartPass() => (_due, _waiting) = (_waiting, _due);

    public bool TryTakeDue(out EntityCreateData request)
    {
        request = _due.Count > 0 ? _due[^1] : null!;
        if (request is null)
            return false;
        _due.RemoveAt(_due.Count - 1);
        return true;
    }

    public void Clear()
    {
        _waiting.Clear();
        _due.Clear();
    }

    private static bool Remove(List<EntityCreateData> requests, int id)
    {
        for (var i = 0; i < requests.Count; i++)
        {
            if (requests[i].Id != id)
                continue;
            requests.RemoveAt(i);
            return true;
        }

        return false;
    }
}
