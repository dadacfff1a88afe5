namespace Vineyard.Client.Profile;

/// <summary>The four buttons of a friendship. They share one line, as only "Decline" and "Accept" ever stand together.</summary>
public sealed class FriendButtons : Component
{
    public required Button AddButton { get; init; }
    public required Button RemoveButton { get; init; }
    public required Button AcceptButton { get; init; }
    public required Button RejectButton { get; init; }

    public bool Any => AddButton.Object.Active || RemoveButton.Object.Active || AcceptButton.Object.Active;

    public void Show(bool add = false, bool remove = false, bool answer = false)
    {
        AddButton.Object.Active = add;
        RemoveButton.Object.Active = remove;
        AcceptButton.Object.Active = answer;
        RejectButton.Object.Active = answer;
        SetUsable(true);
        AddButton.Object.Find("Icon")!.Active = true;
    }

    /// <summary>Leaves "Add" standing, without its icon and not to be pressed.</summary>
    public void LockAdd() => AddButton.Interactable = AddButton.Object.Find("Icon")!.Active = false;

    /// <summary>Takes no second click while an action is on its way.</summary>
    public Promise During(Promise action)
    {
        SetUsable(false);
        return action.Always(() => SetUsable(true));
    }

    void SetUsable(bool usable)
    {
        foreach (var button in (Button[])[AddButton, RemoveButton, AcceptButton, RejectButton])
            button.Interactable = usable;
    }
}

static class FriendButtonsLayout
{
    public const float Height = 30;

    /// <param name="onSheet">Its lesser buttons lie flat.</param>
    public static FriendButtons AddFriendButtons(this IElement parent, float width, bool onSheet)
    {
        var line = parent.Object.Add("Friendship").Sized(width, Height);
        var half = (width - Space.M) / 2;
        return line.Add(new FriendButtons
        {
            AddButton = Place(line.AddGoldPill("Add", Term("Profile/AddFriend"), "plus"), 0, width),
            RemoveButton = Place(Lesser("Remove", "Profile/RemoveFriend"), 0, width),
            RejectButton = Place(Lesser("Reject", "Profile/Reject"), 0, half),
            AcceptButton = Place(line.AddGoldPill("Accept", Term("Profile/Accept")), width - half, half),
        });

        Button Lesser(string name, string term) => onSheet ? line.AddFlatPill(name, Term(term)) : line.AddPill(name, Term(term));

        static Button Place(Button pill, float x, float width) =>
            pill.At(x, 0, width, Height).IconBesideWords().Hidden();
    }
}
