/*
 * Switches the sheet between choosing, waiting, failure and the open thread. Wait puts up the
 * friend's name, then Show or Fail ends the waiting, and Clear takes everything down again.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>The sheet of the open thread, under the friend's name.</summary>
public sealed class ThreadSheet : Component
{
    public required Conversation Talk { get; init; }
    public required SceneObject Head { private get; init; }
    public required Text FriendName { private get; init; }
    /// <summary>Stands in place of the field where there is no answering.</summary>
    public required Text ReadOnlyNote { private get; init; }
    public required Notice Notice { private get; init; }

    /// <summary>
    /// Stays true through Wait and Show; Clear alone lowers it.
    /// </summary>
    public bool Failed { get; private set; }

    public void Clear()
    {
        Talk.ClearLines();
        (Head.Active, Talk.Object.Active, Failed) = (false, false, false);
        Notice.Empty(Term("Messages/Choose"));
    }

    public void Wait(FriendInfo friend)
    {
        (Head.ShowAvatar(friend.ProfilePicUrl).Active, FriendName.Words) = (true, Literal(friend.DisplayName));
        Notice.Waiting(Term("Generic/Loading"));
    }

    public void Fail(Words why, Action tryAgain)
    {
        Failed = true;
        Notice.NoAnswer(why, tryAgain);
    }

    /// <summary>
    /// Leaves the lines and the head as they are, so the head appears only if Wait has run since
    /// the last Clear.
    /// </summary>
    public void Show(bool readOnly)
    {
        Notice.Hide();
        Talk.Object.Active = true;
        Talk.Answer.Active = !readOnly;
        ReadOnlyNote.Object.Active = readOnly;
    }
}
