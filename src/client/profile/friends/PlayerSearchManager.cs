using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>Finds players by their name, in the server's order: the closest first.</summary>
public sealed class PlayerSearchManager : qvSceneSingleton<PlayerSearchManager>
{
    const int Shortest = 3;

    readonly Replies replies = new();

    public required InputField Field { private get; init; }
    public required NoticedList Results { private get; init; }
    public required qvPanelTweener Tweener { private get; init; }

    public void Show()
    {
        Clear();
        Tweener.Enter(() =>
        {
            Object.GetAbove<KeyboardPanel>()?.MoveFocus(Field.Object);
            Stage.Events.Selected = Field.Object;
        });
    }

    public void Hide()
    {
        Clear();
        if (!OlderLayout.InUse)
            Tweener.Exit();
    }

    public void Search()
    {
        replies.Anew();
        Results.Clear();
        if (Field.Content.Length < Shortest)
        {
            LoadingBlockerManager.Tell(Term("Profile/SearchError"));
            return;
        }
        Results.Wait();
        replies.Await(Net.Social.SearchForUsersWithDisplayName(new(Field.Content)),
            reply => Results.Show(reply.Users ?? [], (list, user) => list.AddFoundRow(user), Term("Profile/SearchNothing")),
            failed: () => Results.Fail(Term("Errors/General"), Search));
    }

    protected override void SetUp()
    {
        if (OlderLayout.InUse)
            Field.Ended += TypingEnded;
        else
            Field.Submitted += _ => Search();
    }

    // The keys pass through the empty field on their way, and that ends a typing too.
    void TypingEnded(string text)
    {
        if (text != "")
            Search();
    }

    void Clear()
    {
        replies.Anew();
        Field.SetWithoutEvent("");
        Results.Clear();
    }
}
