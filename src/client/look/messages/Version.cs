namespace Vineyard.Client.Look;

/// <summary>The generation of the menus. The game runs the current one.</summary>
public enum Version { v0 = 0, v20 = 20 }
