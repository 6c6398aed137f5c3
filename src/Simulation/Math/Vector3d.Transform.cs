namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    /// <summary>The row vector times the matrix.</summary>
    public static Vector3d Transform(Vector3d position, Matrix3 matrix) => matrix.TransformTranspose(position);

    public static void Transform(Vector3d position, Matrix3 matrix, out Vector3d result) =>
        result = Transform(position, matrix);
}
