namespace Hexbond.Game.Dormant.Behaviour.Tasks;

/// <summary>Lets the author of a graph hear that it has come this far.</summary>
public sealed class DebugBeep : StageAction
{
    protected override void OnExecute()
    {
        Host.Sounds.PlayOnce("event:/UI/Beep");
        EndAction();
    }
}
