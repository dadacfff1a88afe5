namespace Vineyard.Client.Basics;

/// <summary>Gives the button on its object a sound of its own. Without one it clicks.</summary>
public class ButtonClickSound(string sound) : Component
{
    public void SetSound(string name) => sound = name;

    protected override void Start() => Object.Get<Button>()?.Clicked += () => Audio.PlaySound(sound);
}

public sealed class ClickSound() : ButtonClickSound("Click");
public sealed class SoundOnClick() : ButtonClickSound("Click");
