namespace Vineyard.Client.Basics;

/// <summary>Plays sounds from anywhere. A scene without a sound manager stays silent.</summary>
public static class Audio
{
    public static void PlaySound(string name) => SoundManager.InstanceOrNull?.Play(name);
}

/// <summary>Has the buttons, switches and lists of its object play a sound when the player uses them.</summary>
public sealed class ClickSound(string sound = "Click") : Component
{
    public string Sound { get; set; } = sound;

    protected override void Start()
    {
        if (Object.Get<Button>() is { } button) button.Clicked += Play;
        if (Object.Get<Toggle>() is { } toggle) toggle.Changed += _ => Play();
        if (Object.Get<Dropdown>() is { } dropdown) dropdown.Changed += _ => Play();
    }

    void Play() => Audio.PlaySound(Sound);
}
