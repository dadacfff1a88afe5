namespace Vineyard.Client.Look;

/// <summary>The generation of the menus. Both have the same widgets; the game runs the current one.</summary>
public enum Version { v0 = 0, v20 = 20 }
