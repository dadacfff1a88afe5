/*
 * Leafs through the cards that have options, six to a sheet, after a first sheet that shows one
 * option in its various states. The public Build draws that first sheet, and the private one draws
 * the cards from index first on. AddTurn ties them together: its buttons clear the page and build
 * the sheet they lead to, a negative index meaning the first sheet.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The cards that let their player choose, each as it is shown when it is played.</summary>
static class ChoicesPages
{
    const int Columns = 3, Rows = 2;

    static readonly SpecificCardType[] Cards = [.. Enum.GetValues<SpecificCardType>().Where(card => CardOption.Of(card).Count > 0)];

    public static void Build(SceneObject page)
    {
        page.AddImage("Board", "scenes/valley-standard-land").Fill().Fit = PictureFit.Cover;
        page.AddShape("Veil", Palette.Veil).Fill();
        var option = CardOption.Of(SpecificCardType.W_Promoter)[0];
        // Runs one past the states, for an extra option in the normal state that is switched on.
        for (var i = 0; i <= Specimens.States.Length; i++)
        {
            var (state, caption) = i < Specimens.States.Length ? Specimens.States[i] : (WidgetState.Normal, "chosen");
            var (x, y) = (310 + i % 2 * 360, 86 + i / 2 * 156);
            page.AddOption(caption, option, 122).Posed(state).Middle(x, y).On = caption == "chosen";
            page.AddText("Caption", Literal(caption), Lettering.Note, Palette.TextOnDark).CentredAt(x, y + 76, 160, 12);
        }
        AddTurn(page, "Next sheet", "arrow-right", page.Width - 16, 0);
    }

    static void Build(SceneObject page, int first)
    {
        var cell = page.Size / new System.Numerics.Vector2(Columns, Rows);
        var scale = cell.X / 760;
        for (var i = 0; i < Columns * Rows && first + i < Cards.Length; i++)
        {
            var room = page.Add("Room").At(i % Columns * cell.X, i / Columns * cell.Y, cell.X, cell.Y);
            room.Add<Clip>();
            // Before scaling, the screen is 40 taller than the cell and its centre 12 lower, so it
            // reaches 8 past the top and 32 past the bottom. The Clip of the room cuts that off.
            var screen = room.Add("Screen").CentredAt(cell.X / 2 + 24 * scale, cell.Y / 2 + 12 * scale, Sizes.Canvas.X, cell.Y / scale + 40).Scaled(scale);
            screen.AddImage("Valley", "scenes/valley-standard-land").Fill().Fit = PictureFit.Cover;
            screen.AddCardInLight(Cards[first + i]);
        }
        AddTurn(page, "Previous sheet", "arrow-left", 16, first - Columns * Rows);
        AddTurn(page, "Next sheet", "arrow-right", page.Width - 16, first + Columns * Rows);
    }

    static void AddTurn(SceneObject page, string name, string icon, float x, int to)
    {
        // No button leads past the last card.
        if (to >= Cards.Length)
            return;
        // The rebuild destroys the very button that was clicked, so it is handed to the stage
        // instead of running within the click.
        page.AddRoundButton(name, icon).Middle(x, page.Height / 2).Clicked += () => page.Stage!.After(0, () =>
        {
            page.DestroyAllChildren();
            if (to < 0)
                Build(page);
            else
                Build(page, to);
        });
    }
}
