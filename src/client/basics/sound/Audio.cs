namespace Vineyard.Client.Basics;

/// <summary>Plays sounds from anywhere. A scene without a sound manager stays silent.</summary>
public static class Audio
{
    public static void PlayMusic(string name) => PlaySound(name);
    public static void PlaySound(string name) => SoundManager.InstanceOrNull?.Play(name);
    /// <inheritdoc cref="SoundManager.PlayIfSilent"/>
    public static void PlayIfSilent(string name) => SoundManager.InstanceOrNull?.PlayIfSilent(name);
}
