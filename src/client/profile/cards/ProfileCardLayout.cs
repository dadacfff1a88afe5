/*
 * Builds the card's widgets once and hands them to a ProfileCard, which fills them later.
 * Positions are fixed on a sheet 200 wide; only the height changes, through the Fit function that
 * the card calls at each filling.
 */
namespace Vineyard.Client.Profile;

/// <summary>A small sheet on the veil, with the player's picture on its upper edge.</summary>
static class ProfileCardLayout
{
    /// <summary>
    /// Bare and WithResults are the heights without buttons, and ForButtons is added for them. A
    /// card with both is 172 + 42 = 214 high, and one with neither is 96.
    /// </summary>
    const float Width = 200, Bare = 96, WithResults = 172, ForButtons = 42;

    public static ProfileCard AddProfileCard(this IElement parent, string name, bool showsRank)
    {
        // The popup needs a way to close the card, and the card needs the popup. The lambda
        // therefore captures the variable, which is null until the card is made below, and must
        // not run before that.
        ProfileCard? card = null;
        var popup = parent.AddPopup(name, () => card!.Hide());
        var sheet = popup.AddSheet("Sheet");
        sheet.AddShape("Medal", Palette.Paper).CentredAt(Width / 2, 14, 76, 76).Ellipse = true;
        var results = sheet.Object.Add("Results").At(0, 0, Width, WithResults);
        var buttons = sheet.AddFriendButtons(Width - 24, onSheet: true);
        card = popup.Object.Add(new ProfileCard
        {
            Tweener = popup,
            ShowsRank = showsRank,
            Avatar = sheet.AddAvatarElement().CentredAt(Width / 2, 14, 66, 66),
            Rank = sheet.AddImage("Rank").At(Width / 2 + 18, 14, 38, 38).WithTooltip(default).With(rank => rank.CatchesPointer = true),
            Name = sheet.AddText("Name", default, Lettering.Question).CentredAt(Width / 2, 68, Width - 24, 26).OneLine(),
            Rating = results.AddText("Rating", default, Lettering.Typed, Palette.TextSoft).CentredAt(Width / 2, 89, Width - 24, 18),
            Games = (AddGames(results, "Played", 0), AddGames(results, "Won", 1), AddGames(results, "Lost", 2)),
            Buttons = buttons,
            Fit = (hasResults, hasButtons) =>
            {
                results.Active = hasResults;
                var height = hasResults ? WithResults : Bare;
                // The buttons move with the height, to 170 under results and to 94 without them,
                // so that no gap is left where the results would be.
                buttons.At(12, height - 2, Width - 24, FriendButtonsLayout.Height);
                sheet.CentredAt(0, 8, Width, hasButtons ? height + ForButtons : height, 0.5f, 0.5f);
            },
        });
        sheet.AddRoundButton("Close", "close", flat: true).CentredAt(Width - 20, 20, Sizes.RoundButton, Sizes.RoundButton).OnClick(card.Hide);
        return card;
    }

    /// <summary>A plate with a number over its label.</summary>
    public static Text AddCount(this SceneObject parent, string name, Words label, float x, float y, float width)
    {
        var plate = parent.AddPlate(name).At(x, y, width, 52);
        plate.AddText("Label", label, Lettering.Note, Palette.TextSoft).At(0, 31, width, 16).Fitted();
        return plate.AddText("Count", default, Lettering.CountLarge).At(2, 7, width - 4, 24).Fitted();
    }

    /// <summary>
    /// Places 0, 1 and 2 start at 12, 72 and 132. Each plate is 56 wide, so the gaps are 4 and the
    /// last ends at 188, which leaves the same margin of 12 as on the left.
    /// </summary>
    static Text AddGames(SceneObject results, string name, int place) => results.AddCount(name, Term("Profile/" + name), 12 + place * 60, 106, 56);
}
