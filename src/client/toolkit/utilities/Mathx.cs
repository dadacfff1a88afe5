namespace Vineyard.Client.Toolkit;

public static class Mathx
{
    /// <summary>The remainder that has the sign of the divisor: -1 mod 3 is 2.</summary>
    public static float Mod(float a, float b) => a - MathF.Floor(a / b) * b;

    /// <inheritdoc cref="Mod(float, float)"/>
    public static int Mod(int a, int b) => (a % b + b) % b;
}
