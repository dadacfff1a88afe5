/*
 * Lines up a signpost, the faces of a notice and a slot for each player state, all with fixed
 * contents and with actions that do nothing.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Online;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>What the places of the menu share. The places themselves are drawn by dev screen.</summary>
static class MenusPage
{
    public static void Build(SceneObject page)
    {
        var post = page.AddSignpost(Literal("Signs"), "tournament");
        post.AddSign("Open", Literal("Open"), "friend").With(sign => sign.On = true).ShowCount(5, 1);
        post.AddSign("Rest", Literal("At rest"), "screen").ShowCount(4, 0);
        post.AddSign("NotNow", Literal("Not now"), "lock").Interactable = false;

        // Kept as actions so that one loop can create and place a notice for each face.
        Action<Notice>[] faces =
        [
            notice => notice.Waiting(Term("Menu/Loading running games")),
            notice => notice.Empty(Term("Running/NoneFits")),
            notice => notice.NoAnswer(Term("Errors/ServerNotReachable"), () => { }),
            notice => notice.NoServer(),
        ];
        // At two thirds, 360 x 236 becomes 240 x 157, so steps of 252 and 168 leave narrow gaps.
        foreach (var (index, show) in faces.Index())
            show(page.AddNoticeSheet().CentredAt(325 + index % 2 * 252, 94 + index / 2 * 168, 360, 236).Scaled(2 / 3f));

        var people = page.AddSheet("People").At(205, 352, 492, 130);
        // The number of the state picks both place and picture: 4 gives column 1, row 1 and qln_4.
        // A new state therefore needs a picture with its number.
        foreach (var state in Enum.GetValues<PlayerState>())
            new PlayerSlotEntry(Guid.Empty, state.ToString(), $"qln_{(int)state}", state).AddTo(people, () => { })
                .At(12 + (int)state % 3 * 158, 22 + (int)state / 3 * 46, 152, Sizes.Tag);
    }
}
