/*
 * Builds the picture of a parent card from scene objects. AddParentCard lays a striped cloth above
 * a plain ground, puts portrait, ribbon and name on top, and hands the start-up actions of the
 * card's game logic to AddGains. That sets them in a row, where AddGain picks the picture for an
 * action and AddWord writes what stands between two.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>The cards of mamas and papas: a portrait, and below it what they leave to the player.</summary>
public static class ParentCards
{
    public static SceneObject AddParentCard(this IElement parent, ParentCardType type)
    {
        var card = parent.Object.Add(type.ToString()).Sized(Sizes.Card.X, Sizes.Card.Y);
        card.Add<DrawnOnce>();
        // The order of the enum decides the colour: values before P_Sorvin get the mamas' cloth,
        // P_Sorvin and those after it the papas'.
        var cloth = type < ParentCardType.P_Sorvin ? Palette.Mama : Palette.Papa;
        var inside = card.AddPaper(cloth);
        inside.AddShape("Cloth", cloth).Fill();
        // The last of the eleven stripes begins at 12 * 10 = 120. They are 122 high, which is
        // where the ground begins.
        for (var i = 0; i < 11; i++)
            inside.AddShape("Stripe", cloth.Mix(Color.White, 0.08f)).At(12 * i, 0, 6, 122);
        inside.AddShape("Ground", CardFace.Ground).Fill(0, 122, 0, 0);
        inside.AddShape("Grain", Color.Clear).Grained().Fill();

        card.AddImage("Portrait", TemplateHolder.GetParentSprite(type)).CentredAt(70, 61, 101, 109);
        card.AddImage("Ribbon", "parents/ribbon").CentredAt(70, 116, 116, 19);
        card.AddText("Name", Literal(type.ToString()), Lettering.ParentName).CentredAt(70, 115.5f, 100, 18);
        card.AddGains(GameComponentController.CreateParentCard(type).StartupActions);
        return card;
    }

    static void AddGains(this SceneObject card, List<QLNActionBase> gains)
    {
        var row = card.AddRow("Gains", 5).At(Sizes.CardBorder, 134, 130, 50);
        row.Align = Align.Middle;
        foreach (var gain in gains)
        {
            // A choice is drawn as its first two actions with "or" between them, so it must hold
            // at least two.
            if (gain is not SelectActionAction choice)
            {
                row.AddGain(gain);
                continue;
            }
            // A coin gain followed by a choice reads: coin, plus, first, or, second. A choice that
            // is the card's only gain has no plus.
            if (gains.Count > 1)
                row.AddWord(Literal("+"));
            row.AddGain(choice.ActionsToSelectFrom[0]);
            row.AddWord(Term("Generic/Or"));
            row.AddGain(choice.ActionsToSelectFrom[1]);
        }
    }

    static void AddGain(this Stack row, QLNActionBase gain)
    {
        const float size = 28;
        // Kinds of action that aren't named here add nothing to the row.
        switch (gain)
        {
            case DrawAction draw:
                // One picture for each card drawn: an amount of 2 gives two, and 0 gives none.
                for (var i = 0; i < draw.Amount; i++)
                    row.AddImage("Card", Icons.Of(draw.CardType)).Sized(32, 32);
                break;
            case EarnLiraAction lira: row.AddCoin("Coins", lira.Amount, size); break;
            case EarnScoreAction score: row.AddRosette("Points", score.Amount, size + 3); break;
            case TrainWorkerAction: row.AddIcon("Worker", "worker").Sized(size, size); break;
            case BuildSpecificStructureAction built: row.AddImage("Building", Icons.Of(built.StructureType)).Sized(size, size); break;
        }
    }

    static void AddWord(this Stack row, Words word) =>
        row.AddText("Word", word, Lettering.ParentOr, Palette.TextSoft).With(text => text.Sized(text.PreferredSize.X, 14));
}
