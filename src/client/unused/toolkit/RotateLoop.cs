namespace Vineyard.Client.Toolkit;

/// <summary>Turns its object, and back to the start when it has reached an angle.</summary>
public sealed class RotateLoop(float rotationsPerSecond = 1, float resetAngle = 360) : Rotate(rotationsPerSecond)
{
    protected override float ResetAngle => resetAngle;
}
