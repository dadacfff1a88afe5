/*
 * Holds the colours and gradients from which the look code draws its shapes, texts, shadows and
 * player emblems. The first group gives base colours as hex literals; the groups after it name
 * uses, partly by pointing back at a base colour and partly with literals of their own, and the
 * fills at the end blend such values. Static fields are set once, from top to bottom, so a field
 * must stand below those it reads. TextOn is the one choice made at run time: it weighs a ground's
 * brightness through Luminance and answers with Ink or Paper.
 */
using static Vineyard.Scene.Color;

namespace Vineyard.Client.Look;

/// <summary>All colours of the game by name; further down what each is for. Use a role where there is one.</summary>
public static class Palette
{
    /// <summary>
    /// These stay at the top because later initialisers read them: a field moved above its source
    /// would take the source's unset value, without a compiler error. A change here spreads to what
    /// is derived from it. Gold, for instance, feeds Usable, Chosen and GoldFill here and one layer
    /// of GlowPad in Shadows, while neighbours such as GoldLight and GoldDeep are literals and
    /// don't move with it.
    /// </summary>
    public static readonly Color
        Ink            = Hex("#3B2230"),
        Ink2           = Hex("#6E5058"),
        Ink3           = Hex("#7F6862"),
        Paper          = Hex("#FFFAEE"),
        Cream          = Hex("#F7EBD2"),
        Sand           = Hex("#E7D5B2"),
        Line           = Hex("#D6C09A"),
        Gold           = Hex("#F4B53C"),
        GoldDeep       = Hex("#D2861B"),
        GoldLight      = Hex("#FCDD8B"),
        Leaf           = Hex("#6F9C3E"),
        LeafDeep       = Hex("#46702D"),
        LeafLight      = Hex("#B3CC70"),
        GrapeRed       = Hex("#8F2D5E"),
        GrapeRedDeep   = Hex("#641B43"),
        GrapeWhite     = Hex("#CBD363"),
        GrapeWhiteDeep = Hex("#98A338"),
        WineRed        = Hex("#A81F3D"),
        WineWhite      = Hex("#F2DD85"),
        WineBlush      = Hex("#F59C8B"),
        WineSparkling  = Hex("#FBEFC4"),
        Glass          = Hex("#EEF4F1"),
        Frost          = Hex("#6AA3D0"),
        FrostDeep      = Hex("#3A6F9F"),
        FrostLight     = Hex("#D3E5F2"),
        Clay           = Hex("#CF683B"),
        ClayDeep       = Hex("#9A4223"),
        ClayLight      = Hex("#EFA67E"),
        Wood           = Hex("#BC8451"),
        WoodDeep       = Hex("#83532E"),
        WoodLight      = Hex("#E2BA8A"),
        Straw          = Hex("#F0C96F"),
        Stone          = Hex("#BDB0A2"),
        StoneDeep      = Hex("#8B7D74"),
        StoneLight     = Hex("#E2D8CB"),
        Head           = Hex("#F3D5AB"),
        Blossom        = Hex("#F6A9BC"),
        Red            = Hex("#D5382C"),
        Green          = Hex("#5F9A3C");

    /// <summary>
    /// Roles that name a base colour take its value once, at start-up: a new Ink changes Text,
    /// FocusRing and Prompt together. Roles with a literal stand alone, so PlateShut doesn't follow
    /// Plate. To part two roles that share a source, such as Complete and News, both Green, give
    /// one of them its own value instead of changing the source. The order counts inside this
    /// declaration too: Pallor is NotNow at 55% opacity and has to follow it. Translucent roles
    /// such as Veil, Prompt and Dusk let what lies beneath show through, so their look depends on
    /// the ground.
    /// </summary>
    public static readonly Color
        Text            = Ink,
        TextSoft        = Ink2,
        TextFaint       = Ink3,
        TextOnDark      = Paper,
        Panel           = Paper,
        PanelInset      = Hex("#F4E8CF"),
        PanelClosed     = Hex("#D8CBB6"),
        PanelLine       = Line,
        SheetLine       = Hex("#EADCC0"),
        Plate           = Cream,
        PlateShut       = Hex("#EDE2CD"),
        ToneSelf        = Hex("#F6DDD6"),       // rows of the player's own, of a friend, of what is new
        ToneFriend      = Hex("#E4EBC4"),
        ToneNews        = Hex("#DCE9F2"),
        TextOnBar       = Hex("#F3E3CC"),
        Field           = Hex("#F3E6CA"),
        FlatButton      = Hex("#F3E3C2"),
        NotNow          = Hex("#E3D5BC"),
        Pallor          = NotNow.WithAlpha(0.55f),
        Usable          = Gold,       // what may be pressed at this moment, and nothing else
        UsableGlow      = Hex("#FFE08A"),
        Chosen          = Gold,
        ChosenPlate     = Hex("#FFF3CF"),
        Complete        = Green,
        Limit           = Hex("#FF0000"),
        Error           = Red,
        Warning         = Hex("#FFE3A0"),
        Refusal         = Hex("#B92A20"),
        Prompt          = Ink.WithAlpha(0.93f),
        FocusRing       = Ink,
        FocusRingOnDark = Paper,
        NightSky        = Hex("#3A2E55"),
        Veil            = Hex("#2B1A2B").WithAlpha(0.7f),
        Dusk            = Hex("#2A3A66").WithAlpha(0.25f),
        ClockOwn        = Hex("#FFD35C"),
        ClockOther      = Hex("#A9DB7C"),
        News            = Green;

    // Of single elements
    public static readonly Color
        Track           = Hex("#EBDCBC"),
        SwitchOn        = Hex("#F9CB5E"),
        SwitchOff       = Hex("#CFC0AE"),
        BarTop          = Hex("#4A2C3A"),
        BarFoot         = Hex("#33202C"),
        BarEdge         = Hex("#8A5C54"),
        TabOn           = Hex("#FFE39A"),
        SliderLine      = Hex("#E1D0B0"),
        SliderEnd       = Hex("#BFA67E"),
        HeadlineTop     = Hex("#B5294A"),
        HeadlineFoot    = Hex("#7C1733"),
        HeadlineShadow  = Hex("#6B3418"),
        HillShadow      = Hex("#5A3A2A"),
        ChosenGlow      = Hex("#FFDF8C"),
        Author          = Hex("#2C5680"),
        TextOnCoin      = Hex("#6B3D08"),
        CardGround      = Hex("#FFF6E2"),
        Mama            = Hex("#8F3F5E"),
        Papa            = Hex("#3F6A7C"),
        FreeSlot        = Hex("#FFFBEF");

    // Of decisions
    public static readonly Color
        Gain            = Hex("#46782A"),      // as Refusal, dark enough to carry the colour of paper
        ChosenPlace     = Hex("#FFEDB5"),
        Coming          = Hex("#E4F0CF"),
        Refused         = Hex("#F9DCD6"),
        Given           = Hex("#EEF5DF"),
        Band            = Hex("#DDEBC2"),      // the values that will do
        BandLine        = Hex("#A9C67E"),
        ChosenPlateGlow = Hex("#FFE9A0"),
        DecisionShadow  = Hex("#140A14");

    // Of a player's vineyard
    public static readonly Color
        Soil             = Hex("#EDD188"),
        SoilLine         = Hex("#B79450"),
        VineRows         = Hex("#7FA548").WithAlpha(0.42f),
        Furrows          = Hex("#B98A45").WithAlpha(0.42f),
        FieldLimit       = Hex("#EFE2C6"),
        Yard             = Hex("#D9E4AE"),
        Halo             = Hex("#F6EDC0"),      // around letters on the land
        StructureGround  = Hex("#F6DCC8"),
        CellarOpen       = Hex("#F6E8C8"),
        CellarClosed     = Hex("#CDBA9E"),
        CellarNumber     = Hex("#A48A63"),
        RackClosed       = Hex("#D8C8AC"),
        RackClosedHollow = Hex("#C8B69A"),
        RackClosedLine   = Hex("#B7A384"),
        RackClosedNumber = Hex("#9C886C"),
        BottleRed        = Hex("#3E5A34"),
        BottleWhite      = Hex("#A9B96B"),
        BottleBlush      = Hex("#E8A79A"),
        BottleSparkling  = Hex("#2F5B46");

    // Of the table
    public static readonly Color
        Tabletop     = Hex("#EADBBB"),
        TimberShadow = Hex("#6B4A20"),
        Lamplight    = Hex("#FFF0D2"),
        ErrorOnDark  = Hex("#FF8C7E");

    // Of the land and the table, from one colour to another
    public static readonly Fill
        SoilFill     = Fill.Down(Hex("#F1D995"), Hex("#E0BA66")),
        TimberFill   = Fill.Down(Hex("#EBCB9F"), Wood),
        WinnerFill   = Fill.Down(Hex("#FFF6D8"), Hex("#FFE6A6")),
        DawnSky      = Fill.Stops(FillKind.Across, (0, Hex("#6F74A8")), (0.22f, Hex("#D9A0A0")), (0.5f, Hex("#FFD9A0")), (1, Hex("#BFE0E2"))),
        DawnFarHills = Fill.Across(Hex("#6E8A78"), Hex("#B4CC8C"), Hex("#C6DDB0")),
        DawnHills    = Fill.Across(Hex("#587C58"), Hex("#8DB65E"), Hex("#9CC468"));

    /// <summary>The gold of the one step forward.</summary>
    public static readonly Fill GoldFill = Fill.Down(Hex("#FFE08A"), Gold);

    /// <summary>The wood of small signs.</summary>
    public static readonly Fill PlaqueFill = Fill.Down(Hex("#EBCB9F"), WoodLight);

    /// <summary>Ink or paper, whichever can be read on a colour.</summary>
    public static Color TextOn(Color ground) => Luminance(ground) > 0.24f ? Ink : Paper;

    /// <summary>
    /// Relative luminance from 0 for black to 1 for white, provided the channels run from 0 to 1;
    /// alpha is ignored, so a translucent ground is judged as if it were opaque. Gold comes to
    /// about 0.53, above the 0.24 in TextOn, and gets Ink; WineRed comes to about 0.10 and gets
    /// Paper. A ground at exactly 0.24 gets Paper too.
    /// </summary>
    static float Luminance(Color c)
    {
        // The weights add up to 1, which keeps the sum in the range of the channels. Green counts
        // most and blue least, as the eye sees them, so a plain average would misjudge strong
        // blues and greens.
        return 0.2126f * Part(c.R) + 0.7152f * Part(c.G) + 0.0722f * Part(c.B);

        // Undoes the sRGB curve, since the weights hold only for linear light. Dark values take
        // the straight piece, the others the power curve, and the two meet at about 0.0031 when v
        // is 0.04045. A channel of 0.5 becomes about 0.21, so a middle grey counts as darker than
        // its hex value suggests.
        static float Part(float v) => v <= 0.04045f ? v / 12.92f : MathF.Pow((v + 0.055f) / 1.055f, 2.4f);
    }
}
