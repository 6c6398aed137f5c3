namespace Hexbond.Simulation;

/// <summary>A component was asked for something it can't do; the message says what.</summary>
public sealed class KeystoneException(string message, Exception? inner = null) : Exception(message, inner);
