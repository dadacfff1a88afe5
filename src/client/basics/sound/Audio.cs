namespace Vineyard.Client.Basics;

/// <summary>Plays sounds from anywhere. A scene without a sound manager stays silent.</summary>
public static class Audio
{
    public static void PlayMusic(string name) => PlaySound(name);
    public static void PlaySound(string name) => SoundManager.InstanceOrNull?.Play(name);
    /// <inheritdoc cref="SoundManager.PlayIfSilent"/>
    public static void PlayIfSilent(string name) => SoundManager.InstanceOrNull?.PlayIfSilent(name);
}

/// <summary>Gives the button on its object a sound of its own. Without one it clicks.</summary>
public class ButtonClickSound(string sound) : Component
{
    public void SetSound(string name) => sound = name;

    protected override void Start() => Object.Get<Button>()?.Clicked += () => Audio.PlaySound(sound);
}

public sealed class ClickSound() : ButtonClickSound("Click");
public sealed class SoundOnClick() : ButtonClickSound("Click");
