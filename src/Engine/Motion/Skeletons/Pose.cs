namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>One posture of a whole figure.</summary>
public sealed class Pose
{
    public Pose(int bones)
    {
        Bones = new BonePose[bones];
        Array.Fill(Bones, BonePose.AtRest);
    }

    public BonePose[] Bones { get; }

    /// <summary>Above 1 the figure is taller and thinner, below 1 it is squashed.</summary>
    public float Stretch { get; set; } = 1;

    public void CopyFrom(Pose other)
    {
        other.Bones.CopyTo(Bones, 0);
        Stretch = other.Stretch;
    }

    /// <summary>Moves this pose towards another one; 1 is all the way.</summary>
    public void BlendTo(Pose other, float share)
    {
        for (var i = 0; i < Bones.Length; i++)
            Bones[i] = BonePose.Blend(Bones[i], other.Bones[i], share);
        Stretch = float.Lerp(Stretch, other.Stretch, share);
    }
}
