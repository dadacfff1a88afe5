namespace Vineyard.Client.Basics;

/// <summary>Plays sounds from anywhere. A scene without a sound manager stays silent.</summary>
public static class Audio
{
    public static void PlayMusic(string name) => PlaySound(name);
    public static void PlaySound(string name) => SoundManager.InstanceOrNull?.Play(name);

    /// <summary>Lets a button, a switch or a list click when the player uses it.</summary>
    public static T Sounding<T>(this T element) where T : IElement
    {
        element.Object.Add(new ClickSound());
        return element;
    }
}

/// <summary>Has the buttons, switches and lists of its object play a sound when the player uses them.</summary>
public sealed class ClickSound : Component
{
    protected override void Start()
    {
        if (Object.Get<Button>() is { } button) button.Clicked += Play;
        if (Object.Get<Toggle>() is { } toggle) toggle.Changed += _ => Play();
        if (Object.Get<Dropdown>() is { } dropdown) dropdown.Changed += _ => Play();
    }

    static void Play() => Audio.PlaySound("Click");
}

/// <summary>Has the button on its object play a sound of its own.</summary>
public class ButtonClickSound(string sound) : Component
{
    public void SetSound(string name) => sound = name;

    protected override void Start() => Object.Get<Button>()!.Clicked += () => Audio.PlaySound(sound);
}

/// <summary>Has the button on its object click.</summary>
public sealed class SoundOnClick() : ButtonClickSound("Click");
