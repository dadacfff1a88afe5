/*
 * Shows a headline and a yes-no panel that is given its question with hideyesno set.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class DialogPage
{
    public static void Build(SceneObject page)
    {
        page.AddHeadline("Title", "Who plays?").At(0, 10, 978, 50);
        page.AddYesNoPanel().Init("Leave the game? It is saved and waits for you.", hideyesno: true);
    }
}
