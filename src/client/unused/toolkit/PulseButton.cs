namespace Vineyard.Client.Toolkit;

/// <summary>A slow beat that adds a quarter.</summary>
public sealed class Pulse() : Pulsate(1.25f, Slow);

/// <summary>A slow beat that adds a tenth.</summary>
public sealed class PulseButton() : Pulsate(1.1f, Slow);
