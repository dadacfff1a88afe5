namespace Vineyard.Client.Basics;

/// <summary>There can be only one of something, and a second was made.</summary>
public sealed class SingletonException : Exception;
