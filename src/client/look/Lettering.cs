/*
 * Names the sizes and cuts of the typeface by their use, and sets texts in them. AddText makes the
 * element, sends it through In, which copies size, face and line height out of a Letters value,
 * and puts the words in last. OneLine and Fitted settle what happens when room is short: the first
 * cuts the text off, the second shrinks it. The methods hand the text back, so calls can be
 * chained. AddHeadline builds its Letters from a size given by the caller and adds edge, gradient
 * and shadow to the result.
 */
using static Vineyard.Scene.FontWeight;
using static Vineyard.Scene.FontWidth;

namespace Vineyard.Client.Look;

/// <summary>A size and cut of the typeface.</summary>
public readonly record struct Letters(float Size, FontWeight Weight, FontWidth Width = Normal, float LineHeight = 1.3f);

/// <summary>The lettering of the game by what it is for: <c>sheet.AddText("Title", Term("Options/Title"), Lettering.Question)</c>.</summary>
public static class Lettering
{
    /// <summary>Nothing is set smaller.</summary>
    public const float Smallest = 8.6f;

    /// <summary>
    /// Each entry gives size, weight, width and line height; without the last two it is Normal and
    /// 1.3. Static fields are filled from top to bottom, and Letters is a struct, so an entry that
    /// takes over another, as VineLacks does StructureKind, must stand below it: above it, it would
    /// silently copy a size of 0. ReadingLarge changes only the size of Reading and keeps its 1.42.
    /// Nothing here picks between variants such as CardTitle, CardTitleLong and CardTitleLongest;
    /// the caller has to choose by the length of the words.
    /// </summary>
    public static readonly Letters
        Question   = new(17,    Bold),
        Heading    = new(15,    Bold),
        Prompt     = new(12.5f, SemiBold),
        Verb       = new(12,    Bold,   SemiCondensed),
        Warning    = new(10.8f, SemiBold, SemiCondensed, 1.22f),
        PanelName  = new(12,    Bold),
        RivalName  = new(10,    Bold),
        Button     = new(11,    Bold),
        CountLarge = new(17,    ExtraBold),
        Count      = new(12,    ExtraBold),
        CountSmall = new(10.4f, Bold,   SemiCondensed),
        Place      = new(9.6f,  Bold,   SemiCondensed, 1.09f),
        PlaceSmall = new(9,     Bold,   SemiCondensed, 1.09f),
        CardTitle  = new(11.8f, Bold),
        CardTitleLong    = new(10.6f, Bold, SemiCondensed),      // over 15 letters
        CardTitleLongest = new(10,    Bold, Condensed),          // over 21 letters
        CardText   = new(10,    Medium, SemiCondensed),
        Label      = new(8.8f,  Bold,   SemiCondensed),
        Body       = new(12.4f, SemiBold),
        Note       = new(9.4f,  Medium);

    // Of single elements and cards
    public static readonly Letters
        Tooltip       = new(10.5f, SemiBold),
        SmallQuestion = new(14,    Bold),
        QuestionNote  = new(11,    Medium),
        Typed         = new(11.6f, SemiBold),
        Tab           = new(10.2f, SemiBold, SemiCondensed),
        Sale          = new(9,     ExtraBold),
        Option        = new(12,    SemiBold),
        OptionLong    = new(12,    SemiBold, SemiCondensed),
        OptionLongest = new(11.4f, SemiBold, Condensed),
        OrderWord     = new(10,    SemiBold, SemiCondensed),
        OrderValue    = new(12.5f, ExtraBold),
        ParentName    = new(12.5f, Bold),
        ParentOr      = new(9,     Bold),
        StructureKind = new(9.2f,  Bold, SemiCondensed);

    // The menus
    public static readonly Letters
        IntroName  = new(72,    ExtraBold),
        IntroLine  = new(19,    Medium),
        Loading    = new(17,    SemiBold),
        Motto      = new(13.5f, SemiBold),
        Product    = new(24,    ExtraBold),
        PageButton = new(22,    Bold),
        Plaque     = new(22,    ExtraBold),
        CardName   = new(19,    Bold),
        Figure     = new(13.5f, ExtraBold),
        Subheading = new(13,    Bold),
        Sign       = new(12.4f, Bold,   SemiCondensed),
        SeatName   = new(11,    Bold,   SemiCondensed),
        FilterName = new(11,    SemiBold, SemiCondensed),
        SignNote   = new(9.4f,  SemiBold, SemiCondensed),
        Reading    = new(12.4f, Medium, LineHeight: 1.42f),
        ReadingLarge = Reading with { Size = 13.4f },
        Paragraph  = new(11.4f, Medium),
        Chat       = new(11,    Medium, LineHeight: 1.32f),
        ChatTime   = new(8.6f,  Medium),
        Remark     = new(10.5f, Medium),
        Badge      = new(9.5f,  ExtraBold);

    // All over the table
    public static readonly Letters
        SmallHeading = new(11.5f, Bold),
        SmallName    = new(10.5f, Bold),
        NameNarrow   = new(9.4f,  Bold, Condensed),
        Caption      = new(11,    SemiBold),
        CountMedium  = new(14,    ExtraBold),
        CountNarrow  = new(11,    Bold, SemiCondensed),
        ButtonLarge  = new(12.5f, Bold),
        Stamp        = new(15,    ExtraBold);

    // Decisions, and the cards in them
    public static readonly Letters
        DecisionTitle      = new(16,    Bold),
        PlateName          = new(11.5f, Bold, Normal, 1.15f),
        PlateRow           = new(10.5f, Bold, SemiCondensed, 1.1f),
        PlateTag           = new(10,    Bold, SemiCondensed),
        PlateLabel         = new(9.6f,  Bold, SemiCondensed),
        PlateRemark        = new(9.6f,  SemiBold, SemiCondensed, 1.15f),
        Answer             = new(15,    Bold, Normal, 1.2f),
        AnswerDetail       = new(11,    Medium, SemiCondensed, 1.25f),
        AnswerNumber       = new(48,    ExtraBold),
        BuildingText       = new(11,    Medium, Normal, 1.1f),
        BuildingCost       = new(13.5f, Bold),
        GiftText           = new(10,    Medium, SemiCondensed, 1.2f),
        WorkerText         = new(11,    Medium, SemiCondensed, 1.2f),
        HandNote           = new(10,    SemiBold),
        CardOr             = new(Smallest,Bold),
        VineNeeds          = new(9.2f,  Medium, SemiCondensed),
        VineLacks          = StructureKind,
        StructureText      = new(9.6f,  Medium, SemiCondensed, 1.18f),
        StructureTextTight = new(9.6f,  Medium, SemiCondensed, 1.1f);

    // The board
    public static readonly Letters
        PlaceLarge     = new(10,    Bold, SemiCondensed, 1.1f),
        PlaceRule      = new(10.4f, SemiBold, SemiCondensed, 1.15f),
        PlaceNote      = new(8.6f,  SemiBold, Condensed, 1.05f),
        PlaceText      = new(11.5f, Medium, Normal, 1.28f),
        PlaceBadge     = new(9.2f,  ExtraBold),
        RegionName     = ParentName,
        Season         = RivalName,
        SeasonAway     = new(9.6f,  SemiBold),
        Year           = new(15.5f, ExtraBold),
        YearLabel      = new(8.8f,  Bold),
        RowNumber      = new(11,    ExtraBold),
        WakeUpRow      = new(21,    ExtraBold),
        WakeUpRule     = new(11.5f, Bold, SemiCondensed, 1.2f),
        WakeUpRuleLong = new(11,    Bold, SemiCondensed, 1.2f);

    // The players, the end and the lessons
    public static readonly Letters
        PlanCaption   = new(9.8f,  Bold, SemiCondensed),
        PlanNote      = new(9.8f,  SemiBold, SemiCondensed),
        PlanText      = new(10,    Medium),
        EstateHeading = new(9,     Bold, SemiCondensed),
        FieldLoad     = StructureKind,
        YourTurn      = new(20,    Bold),
        ColumnHead    = new(10.5f, SemiBold, SemiCondensed),
        Rank          = new(16,    ExtraBold),
        LessonTitle   = new(13.5f, Bold, SemiCondensed, 1.2f),
        Speech        = new(13.5f, SemiBold, Normal, 1.33f),
        SpeechNote    = new(10.2f, Bold);

    /// <summary>The sizes of the headline over the final score, and over that of a game that goes on.</summary>
    public const float EndHeadline = 54, StandingsHeadline = 40;

    /// <summary>A number that grows with the token it stands on.</summary>
    public static Letters Number(float size) => new(size, ExtraBold);

    /// <summary>A name that grows with the sign it stands on.</summary>
    public static Letters Name(float size) => new(size, Bold);

    /// <summary>
    /// The inner call passes no letters and so goes to another overload, not back to this one.
    /// Without a colour the text takes Palette.Text. Words may be left at default when they are
    /// only known later: AddProgress and the dropdown's caption do so, and the text keeps its
    /// lettering when words are put in afterwards.
    /// </summary>
    public static Text AddText(this IElement parent, string name, Words words, Letters letters, Color? color = null) =>
        parent.AddText(name, color: color ?? Palette.Text).In(letters).With(text => text.Words = words);

    /// <summary>Keeps a text to one line, which ends in an ellipsis where it has no room: for names and all else that comes from outside.</summary>
    public static Text OneLine(this Text text, Align? align = null)
    {
        (text.Wraps, text.Ellipsis, text.Align) = (false, true, align ?? text.Align);
        // Without an alignment the text keeps the one it has, as the right side is read before
        // anything is assigned. An alignment set earlier therefore survives this call, unless
        // another is given.
        return text;
    }

    /// <summary>Lets the letters get smaller until the text has room.</summary>
    public static Text Fitted(this Text text, float smallest = Smallest) => text.With(t => t.SmallestSize = smallest);

    /// <summary>Sets a text in another size and cut.</summary>
    public static Text In(this Text text, Letters letters)
    {
        // Size, face and line height are replaced together, while words and colour stay. Whoever
        // wants another line height than the entry's must set it after this call, as AddTextArea
        // does for several lines; set before, it would be lost.
        text.FontSize = letters.Size;
        text.Face = new(letters.Weight, letters.Width);
        // A multiple of the letter size: Reading, at 12.4 with 1.42, has lines about 17.6 high.
        text.LineHeight = letters.LineHeight;
        return text;
    }

    /// <summary>A large title in wine red with an edge of paper, 34 to 96 high.</summary>
    public static Text AddHeadline(this IElement parent, string name, Words words, float size = 34) =>
        parent.AddText(name, words, new(size, ExtraBold)).With(text =>
        {
            text.Object.Add<DrawnOnce>();
            (text.Tracking, text.Edge, text.EdgeWidth) = (-0.02f, Palette.Paper, 0.085f);
            // Runs from one colour at the top to another at the foot. No colour was passed to
            // AddText above, so it has already given the text Palette.Text.
            text.Fill = Fill.Down(Palette.HeadlineTop, Palette.HeadlineFoot);
            // Both lengths grow with the title, and the added half unit keeps them from becoming
            // too small to see on low ones. At a size of 34 they are 1.69 and 1.52, at 96 they are
            // 3.86 and 3.38.
            text.Shadow = new(0, size * 0.035f + 0.5f, size * 0.03f + 0.5f, Palette.HeadlineShadow.WithAlpha(0.5f));
        });
}
