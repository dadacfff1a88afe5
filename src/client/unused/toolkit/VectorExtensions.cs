namespace Vineyard.Client.Toolkit;

public static class VectorExtensions
{
    /// <summary>Keeps each part between two bounds. Where they cross, what lies below the lower one stops there, all else at the upper one.</summary>
    public static Vector3 Clamp(this Vector3 v, Vector3 min, Vector3 max)
    {
        return new(Part(v.X, min.X, max.X), Part(v.Y, min.Y, max.Y), Part(v.Z, min.Z, max.Z));

        static float Part(float value, float min, float max) => value < min ? min : Math.Min(value, max);
    }

    public static Vector3 MultiplyComponents(this Vector3 a, Vector3 b) => a * b;
    public static Vector3 DivideComponents(this Vector3 a, Vector3 b) => a / b;
}
