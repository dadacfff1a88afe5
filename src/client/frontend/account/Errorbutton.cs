namespace Vineyard.Client.Frontend;

/// <summary>Lets the button on its object be heard when it is pressed in vain.</summary>
public sealed class Errorbutton : Component, IPointerDown
{
    public void PointerDown(PointerEvent e)
    {
        if (Object.Get<Button>() is { IsInteractable: false })
            Audio.PlaySound("Error");
    }
}
