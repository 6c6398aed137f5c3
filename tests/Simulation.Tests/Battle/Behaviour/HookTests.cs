using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.StateMachines;
using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Battle.Behaviour.Trees;
using static Hexbond.Simulation.Tests.Battle.Behaviour.Sayings;

namespace Hexbond.Simulation.Tests.Battle.Behaviour;

/// <summary>What a graph tells the nodes and tasks that a programmer writes, and in which order.</summary>
public class HookTests
{
    private const string Question = """{ "TellingCondition": {} }""";

    [Theory]
    [InlineData(
        """{ "root": { "Sequencer": [{ "TellingNode": {} }, { "TellingNode": {} }] } }""",
        "start start post post run pause pause resume resume run stop stop after after +")]
    [InlineData(
        """{ "states": { "s": { "TellingState": { "transitions": [{ "to": "s" }] } } } }""",
        "init enter update pause exit enter update exit +")]
    [InlineData(
        $$"""{ "root": { "Selector": [{{Question}}, { "RunForever": {} }, {{Question}}] } }""",
        "init on ask off stop +")]
    public void APartHearsOfItsGraphsLife(string graph, string expected)
    {
        var world = new TreeWorld(graph);
        var owner = world.Tactics.FindOwner(graph.Contains("states") ? world.StartMachine() : world.Start())!;
        owner.PauseBehaviour();
        owner.StartBehaviour();
        owner.StopBehaviour();
        Assert.Equal(expected, world.Read());
    }

    [Fact]
    public void ASingleQuestionLeavesTheConditionDisabled()
    {
        var world = new TreeWorld($$"""{ "root": { "Sequencer": [{ "RunForever": {} }, {{Question}}] } }""");
        var node = (ConditionNode)world.Tactics.FindOwner(world.Start())!.Graph.Nodes[2];
        Assert.False(node.Condition!.CheckOnce());
        Assert.Equal("init on ask off", world.Read());
    }

    [Fact]
    public void ARestartIsAStopAndAStart()
    {
        var world = new TreeWorld($$"""{ "root": {{Endless}} }""");
        var owner = world.Tactics.FindOwner(world.Start())!;
        List<bool> running = [];
        world.Tactics.Ticker.OnOwnerBehaviourStateChange += changed => running.Add(changed.IsRunning);
        owner.RestartBehaviour();
        Assert.Equal([false, true], running);
        Assert.Same(owner, world.Tactics.FindOwner(1));
    }

    [Fact]
    public void ATransitionKeepsWhetherItWasTakenAndResetsNoState()
    {
        var world = new TreeWorld($$"""
            { "states": {
              "s": { "ActionState": { "action": {{Endless}},
                "transitions": [{ "to": "t", "condition": {{No}} }] } },
              "t": { "EmptyState": { "transitions": [{ "to": "s" }] } } } }
            """);
        var machine = (FSM)world.Tactics.FindOwner(world.StartMachine())!.Graph;
        var (there, back) = (WayOutOf("s"), WayOutOf("t"));
        Assert.Equal((Status.Failure, Status.Resting), (there.Status, back.Status));

        machine.TriggerState("t");
        Assert.Equal((Status.Resting, Status.Success), (there.Status, back.Status));
        back.Reset(recursively: false);
        Assert.Equal(Status.Running, machine.CurrentState!.Status);

        FSMConnection WayOutOf(string state) => machine.GetStateWithName(state)!.GetTransitions()[0];
    }

    private sealed class TellingNode : BTNode
    {
        protected override void OnGraphStarted() => Say("start");

        protected override void OnPostGraphStarted() => Say("post");

        protected override void OnGraphPaused() => Say("pause");

        protected override void OnGraphUnpaused() => Say("resume");

        protected override void OnGraphStoped() => Say("stop");

        protected override void OnPostGraphStoped() => Say("after");

        protected override Status OnExecute()
        {
            Say("run");
            return Status.Running;
        }

        private void Say(string word) => Graph.World.Listener.ShowToast(word);
    }

    /// <summary>It is done as soon as it has heard of a pause.</summary>
    private sealed class TellingState : FSMState
    {
        protected override void OnInit() => Say("init");

        protected override void OnEnter() => Say("enter");

        protected override void OnUpdate() => Say("update");

        protected override void OnExit() => Say("exit");

        protected override void OnPause()
        {
            Say("pause");
            Finish();
        }

        private void Say(string word) => Graph.World.Listener.ShowToast(word);
    }

    private sealed class TellingCondition : ConditionTask
    {
        protected override string? OnInit()
        {
            Say("init");
            return null;
        }

        protected override void OnEnable() => Say("on");

        protected override void OnDisable() => Say("off");

        protected override void OnGraphStop() => Say("stop");

        protected override bool OnCheck()
        {
            Say("ask");
            return false;
        }

        private void Say(string word) => World.Listener.ShowToast(word);
    }
}
