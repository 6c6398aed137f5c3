namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>An authored graph. It bears the name of its file, without the folder and the extension.</summary>
public readonly record struct GraphFile(string Path, string Text);
