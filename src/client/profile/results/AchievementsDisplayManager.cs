/*
 * Lays out a row of rosettes and keeps their state. AchievementsLayout makes one
 * AchievementElement for each configured achievement and hands them to AchievementsDisplayManager,
 * which finds them again by key. The earned state is held in the picture's Grey flag alone:
 * SetCounter writes it and AchievementSet reads it back.
 */
namespace Vineyard.Client.Profile;

/// <summary>The rosettes of all achievements on the profile.</summary>
public sealed class AchievementsDisplayManager : qvSceneSingleton<AchievementsDisplayManager>
{
    public required IReadOnlyList<AchievementElement> Elements { private get; init; }
    /// <summary>Whether <see cref="AchievementSet"/> answers.</summary>
    public bool TellsColours { private get; set; }

    /// <summary>
    /// Resets the whole row, so keys missing from the set turn grey and earlier counts vanish.
    /// </summary>
    public void Show(IReadOnlyCollection<string> unlocked)
    {
        foreach (var element in Elements)
            element.SetCounter(unlocked.Contains(element.Key) ? 1 : 0);
    }

    /// <summary>
    /// A name without a rosette is passed over. AchievementsManager asks AchievementSet before
    /// calling this, because afterwards the rosette would count as coloured already.
    /// </summary>
    public void SetAchievementIcon(string name, int counter) => Elements.FirstOrDefault(element => element.Key == name)?.SetCounter(counter);

    /// <summary>Whether a rosette has its colour already.</summary>
    public bool AchievementSet(string name) => TellsColours && Elements.Any(element => element.Key == name && !element.Image.Grey);
}

/// <summary>One achievement: grey until it is earned, and with a number when it was earned more than once.</summary>
public sealed record AchievementElement(string Key, Image Image, Text Title, Notification Times)
{
    /// <summary>
    /// 0 gives a faint grey picture, 1 a full one without a number, 3 a full one with the number 3.
    /// </summary>
    public void SetCounter(int counter)
    {
        Image.Faded(counter < 1 ? 0.45f : 1).Grey = counter < 1;
        Title.Fill = counter < 1 ? Palette.TextSoft : Palette.Text;
        Times.Counter = counter > 1 ? counter : 0;
    }
}

static class AchievementsLayout
{
    const float Room = 435;

    public static AchievementsDisplayManager AddAchievements(this IElement parent, out Text progress)
    {
        var sheet = parent.AddSheet("Achievements");
        sheet.AddHeading(Term("Profile/Achievements"));
        progress = sheet.AddAchievementCount();
        var all = GameParameterHolder.Instance.Achievements;
        // Five achievements get 87 each, so the third begins at 9.5 + 2 * 87 = 183.5. Max keeps
        // the divisor above zero when there are none.
        var pitch = Room / Math.Max(all.Count, 1);
        return sheet.Object.Add(new AchievementsDisplayManager { Elements = [.. all.Select(Add)] });

        AchievementElement Add(AchievementParameterHolder achievement, int index)
        {
            var key = achievement.Key;
            var place = sheet.AddShape(key, Color.Clear).At(9.5f + index * pitch, 38, pitch, 90).WithTooltip(Term($"Achievements/{key}Description"));
            return new(key,
                place.AddImage("Picture", achievement.Sprite).Fill(0, 0, 0, 19).With(picture => picture.Fit = PictureFit.Inside),
                place.AddText("Title", Term($"Achievements/{key}Title"), Lettering.Place).At(0, 72, pitch, 16).OneLine(),
                place.AddBadge("Times").CentredAt(pitch / 2 + 22, 8, 15, 15));
        }
    }
}
