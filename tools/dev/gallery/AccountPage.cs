/*
 * Sets the account's panels side by side on one page, five to a row, in the order of the list.
 * Build gives each a scaled room, removes its modal and backdrop, and disables its widgets except
 * switches.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The small panels of the account, only to look at: there is no server behind them.</summary>
static class AccountPage
{
    const float Scale = 0.57f, Width = 340, Height = 400;

    static readonly Func<SceneObject, Component>[] Panels =
    [
        room => room.AddCredentialsPanel(),
        room => room.AddRegisterPanel(),
        room => room.AddConsent().With(consent => consent.Init(showeula: true, showprivacy: true, showterms: true, saveinprefs: true, interactable: true)),
        room => room.AddLoginScreen(),
        room => room.AddAccountMenu(),
        room => room.AddAccountMerger(),
        room => room.AddReportDialog(),
        room => room.AddParentalLock().With(sum => sum.Init(() => { })),
        room => room.AddMigrationNotice(),
    ];

    public static void Build(SceneObject page)
    {
        page.AddShape("Ground", Palette.Veil).Fill();
        foreach (var (index, add) in Panels.Index())
        {
            // The room keeps its full size and is only scaled. Index 7 is column 2, row 1, so its
            // centre is at 2.5 * 340 * 0.57 = 484.5 and 1.5 * 400 * 0.57 = 342.
            var room = page.Add("Room").CentredAt((index % 5 + 0.5f) * Width * Scale, (index / 5 + 0.5f) * Height * Scale, Width, Height);
            room.Scale = Scale;
            var popup = add(room).Object;
            // A panel added to the list needs a Modal, a Backdrop and a tweener, or the page fails
            // here.
            popup.Get<Modal>()!.Destroy();
            popup.Find("Backdrop")!.Destroy();
            popup.Get<qvPanelTweener>()!.GoToTransition("Enter");
            foreach (var widget in popup.AllBelow<Selectable>().Where(widget => widget is not Switch))
                widget.Enabled = false;
        }
    }
}
