/*
 * Runs one search at a time and shows its outcome in Results: a wait, the rows, a notice that
 * nobody was found, or a failure with a retry. Show and Hide both empty the field and the list, so
 * each opening starts afresh.
 */
using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>Finds players by their name. Those who could become friends come first, and among them the closest names.</summary>
public sealed class PlayerSearchManager : qvSceneSingleton<PlayerSearchManager>
{
    readonly Replies replies = new();

    public required InputField Field { private get; init; }
    public required NoticedList Results { private get; init; }
    /// <summary>None for a search that always stands open.</summary>
    public required qvPanelTweener? Tweener { private get; init; }

    public void Show()
    {
        Clear();
        // Without a tweener nothing more happens, and the focus stays where it is.
        Tweener?.Enter(() =>
        {
            Object.GetAbove<KeyboardPanel>()?.MoveFocus(Field.Object);
            Stage.Events.Selected = Field.Object;
        });
    }

    public void Hide()
    {
        Clear();
        Tweener?.Exit();
    }

    public void Search()
    {
        // Comes before the length check, so that a name too short also gives up the search before
        // it.
        replies.Anew();
        Results.Clear();
        if (!SocialHelpers.IsLongEnough(Field.Content))
        {
            LoadingBlockerManager.Tell(Term("Profile/SearchError"));
            return;
        }
        Results.Wait();
        // False sorts before true, so strangers lead; the sort is stable and keeps the server's
        // order within both groups. A retry reads the field again.
        replies.Await(Net.Social.SearchForUsersWithDisplayName(new(Field.Content)),
            reply => Results.Show((reply.Users ?? []).OrderBy(user => ProfileRepo.Instance.RelationTo(user.korvoId) != Relation.Stranger),
                (list, user) => list.AddFoundRow(user), Term("Profile/SearchNothing")),
            failed: () => Results.Fail(Term("Errors/General"), Search));
    }

    void Clear()
    {
        replies.Anew();
        Field.SetWithoutEvent("");
        Results.Clear();
    }
}
