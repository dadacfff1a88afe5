namespace Vineyard.Client.Online;

/// <summary>The messages of the older menus: an unread thread says so in a word, in place of a sign.</summary>
static class OlderMessages
{
    public static void AddTo(SceneObject page)
    {
        page.AddMessages();
        page.Add(new UnreadWords(page.GetBelow<ThreadList>()!.Object));
    }

    sealed class UnreadWords(SceneObject threads) : Component
    {
        protected override void EndOfFrame()
        {
            var signs = threads.AllBelow<Shape>(includeInactive: true).Where(part => part.Object.Name == "Unread" && part.Object.Find("Word") == null);
            foreach (var sign in signs.ToList())
            {
                sign.Object.DestroyAllChildren();
                (sign.Fill, sign.Line) = (Color.Clear, null);
                sign.AddText("Word", Term("Messages/New"), Lettering.Button, Palette.Red).Centred(32, 20).Fitted();
            }
        }
    }
}
