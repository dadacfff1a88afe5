using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>A card on the screen, on an object of its own. Resting on it or pressing it shows it large.</summary>
public abstract class Card : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    const float Frame = 4, SealSize = 22;

    readonly Shape highlight;
    readonly SceneObject face;
    readonly Image back;
    bool canBePressed, pressed;
    string? language;
    Vector2? restsAt;

    protected Card(SpecificCardType id)
    {
        SpecificType = id;
        var card = new SceneObject(id.ToString()).Sized(Sizes.Card.X, Sizes.Card.Y);
        highlight = card.AddShape("Highlight", Color.Clear).Fill(-Frame);
        highlight.Radius = Radius.Card + Frame;
        highlight.LineWidth = Frame;
        highlight.LineInside = true;
        highlight.Enabled = highlight.CatchesPointer = false;
        face = card.Add("Face").Fill();
        face.Add<DrawnOnce>();
        back = card.AddImage("Back").Fill();
        (back.Enabled, back.CatchesPointer) = (false, true);
        card.Add(this);
    }

    public SpecificCardType SpecificType { get; }
    public CardType Type => ShownGame.Find<CardRecord>(SpecificType)!.CardType;

    /// <summary>How far its name reaches from the left edge; 0 while the face hasn't been drawn.</summary>
    public float NameEnd => face.Find("Title")?.Get<Text>() is { } title ? CardFace.EndOf(title) : 0;

    /// <summary>Position in the hand; negative for a card that isn't in a hand.</summary>
    public int HandIndex { get; private set; } = -1;
    /// <summary>The field on which a planted vine stands.</summary>
    public int FieldIndex { get; set; }
    /// <summary>Position in a list.</summary>
    public int Index { get; set; }

    /// <summary>The card lies face down.</summary>
    public bool Hidden
    {
        get => back.Enabled;
        set
        {
            if (value)
                back.Picture ??= Pictures.Get("backs/" + Type);
            (back.Enabled, face.Active) = (value, !value);
        }
    }

    /// <summary>Frames the card in a player's colour, with the emblem on the frame.</summary>
    public PlayerColour? Owner
    {
        set
        {
            Highlight = value?.Base;
            Object.Find("Seal")?.Destroy();
            if (value is { } colour)
                this.AddSeal("Seal", colour).CentredAt(-Frame, 0, SealSize, SealSize, from: 1, fromDown: 1).CatchesPointer = false;
        }
    }

    /// <summary>A frame around the card, gold when it is chosen.</summary>
    public Color? Highlight
    {
        set
        {
            highlight.Enabled = value != null;
            if (value is not { } color)
                return;
            highlight.Line = color;
            highlight.Shadows = color == Palette.Chosen ? Shadows.GlowChosen : Shadows.None;
        }
    }

    /// <summary>Says where the card is, and whether it can be shown large.</summary>
    public void SetupData(int handIndex, bool pressable)
    {
        Release();
        (HandIndex, Hidden) = (handIndex, false);
        SetInteraction(pressable);
    }

    public void SetInteraction(bool pressable)
    {
        canBePressed = pressable;
        if (!pressable)
            Release();
    }

    /// <summary>Shows the card large, as resting on it does, or no longer.</summary>
    public void Zoom(bool shown)
    {
        if (shown)
            Press();
        else
            Release();
    }

    public void PointerDown(PointerEvent e) => Press();
    public void PointerUp(PointerEvent e) => Release();

    public void PointerEnter(PointerEvent e)
    {
        // A card that comes under a resting pointer wasn't pointed at. It waits for the pointer to move.
        if (CardZoom.InstanceOrNull is { PointerRests: true })
            restsAt = Stage.Input.Pointer;
        else
            Press();
    }

    public void PointerExit(PointerEvent e)
    {
        restsAt = null;
        Release();
    }

    /// <summary>Draws the card's face, which is empty and as large as the card.</summary>
    protected abstract void Draw(SceneObject face);

    protected override void OnEnable() => Tick();

    protected override void Tick()
    {
        if (restsAt is { } rested && rested != Stage.Input.Pointer)
        {
            restsAt = null;
            Press();
        }
        ShowFace();
    }

    /// <summary>The face is drawn when it is first seen, and again in another language.</summary>
    public void ShowFace()
    {
        if (Hidden || language == Localization.Language)
            return;
        language = Localization.Language;
        Redraw();
    }

    protected override void OnDisable()
    {
        restsAt = null;
        Release();
    }

    protected void Redraw()
    {
        foreach (var part in face.Children.ToArray())
            part.Destroy();
        Draw(face);
    }

    protected void Release()
    {
        if (!pressed)
            return;
        pressed = false;
        CardZoom.InstanceOrNull?.HideCard(SpecificType);
    }

    void Press()
    {
        if (pressed || !canBePressed || Hidden)
            return;
        pressed = true;
        CardZoom.InstanceOrNull?.ShowCard(SpecificType, Object, structureOnPersonalPlan: HandIndex < 0);
    }
}
