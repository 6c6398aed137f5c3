using Hexbond.Engine.Drawing;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>A hero of the toy battle and where it begins.</summary>
/// <param name="SkillSound">As in the table of skills.</param>
internal readonly record struct ToyHero(string Figure, string Name, int Column, int Row, int SkillSound)
{
    public static readonly Colour OurColour = Colour.FromRgb(0x5ac8ff);
    public static readonly Colour TheirColour = Colour.FromRgb(0xff6a58);

    public static readonly ToyHero[] Ours =
    [
        new("Heroes/Plume", "红缨", 6, 8, 106), new("Heroes/Squib", "哑炮", 4, 11, 101), new("Heroes/Pip", "小籽", 1, 10, 109),
        new("Heroes/Clang", "咣当", 2, 8, 102), new("Heroes/Matins", "晨祷", 7, 11, 108),
    ];

    public static readonly ToyHero[] Theirs =
    [
        new("Heroes/Whisper", "悄悄", 1, 3, 112), new("Heroes/TheFerryman", "摆渡人", 4, 0, 105), new("Heroes/LadyRime", "霜夫人", 7, 1, 104),
        new("Heroes/SirTuppence", "两文爵士", 5, 3, 111), new("Heroes/SirPrivet", "冬青爵士", 3, 2, 109),
    ];
}
