using Hexbond.Engine.Drawing;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>A hero of the toy battle and where it begins.</summary>
internal readonly record struct ToyHero(string Figure, string Name, int Column, int Row)
{
    public static readonly Colour OurColour = Colour.FromRgb(0x5ac8ff);
    public static readonly Colour TheirColour = Colour.FromRgb(0xff6a58);

    public static readonly ToyHero[] Ours =
    [
        new("Knight", "骑士", 6, 7), new("FireMage", "炎法师", 4, 10), new("Ranger", "游侠", 1, 9),
        new("Berserker", "狂战士", 3, 7), new("Saint", "圣女", 7, 10),
    ];

    public static readonly ToyHero[] Theirs =
    [
        new("Assassin", "刺客", 1, 3), new("Wraith", "亡灵", 4, 0), new("IceQueen", "冰后", 7, 1),
        new("General", "将军", 5, 3), new("Paladin", "圣骑", 3, 2),
    ];
}
