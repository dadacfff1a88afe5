/*
 * Puts up a desk, a signpost whose signs can't be pressed and a sheet about the missing server;
 * nothing here asks whether a server exists, so the caller must have settled that first.
 */
namespace Vineyard.Client.Frontend;

/// <summary>The online places as they are without a server: signs that lead nowhere, and one sentence why.</summary>
static class OfflinePlaces
{
    public static void AddLobbies(SceneObject page) => Add(page, "Lobby/Title", "lobbies",
        ("Lobby/TabChat", "chat"), ("Lobby/TabBrowse", "search"), ("Lobby/TabCreate", "plus"), ("Lobby/TabMine", "friend"));

    static void Add(SceneObject page, string title, string keeper, params (string Term, string Icon)[] signs)
    {
        var desk = page.AddDesk();
        var post = desk.AddSignpost(Term(title), keeper);
        // The icon's name doubles as the sign's object name, so "Lobby/TabBrowse" becomes a sign
        // called "search".
        foreach (var (term, icon) in signs) post.AddSign(icon, Term(term), icon).Interactable = false;
        if (signs.Length == 0)
        {
            post.AddImage("Arm", "menus/arm").At(26, 70, 160, 48);
            post.AddImage("Dovecote", "menus/dovecote").At(66, 80, 100, 150).Fit = PictureFit.Inside;
        }
        desk.Add("Paper").InWideColumn().AddNoticeSheet().NoServer();
    }
}
