using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Dormant.Channel.Services;

/// <summary>The player's bag. The lobby asks nothing of it so far.</summary>
public interface IKnapsackService;

/// <inheritdoc cref="IKnapsackService"/>
public sealed class KnapsackService;

/// <summary>A choice that was made about an object.</summary>
public sealed record OptionArg(object? Obj, string OptionName);

/// <summary>An item that the player has gained, as it is shown.</summary>
/// <param name="Path">Of its picture.</param>
public sealed record GainItemData(string Path, string Name, int Count, Color NameColor);
