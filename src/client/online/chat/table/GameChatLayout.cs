/*
 * Builds a game's chat in a layer and ties it to the screen. Close button, guard and the modal's
 * cancel all call the screen's ChatClicked, and the screen's events in turn run Setup and Show of
 * the manager, so the manager never opens itself on a click. Arrange, which the manager calls,
 * turns the same sheet into a standing column or a sliding panel.
 */
using Vineyard.Client.Play;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>The chat's sheet, which slides over the rivals, and the mark on its button.</summary>
public static class GameChatLayout
{
    /// <summary>
    /// The closed panel is moved left by Width + 2 * Left = 268, which takes the sheet's right edge
    /// from 260 to 8 beyond the screen's side.
    /// </summary>
    const float Left = 8, Top = 42, Foot = 22, Width = 252;

    public static GameChatManager AddGameChat(this SceneObject layer, MainGameScreenManager screen)
    {
        // The order counts: index 0 becomes ChatButton and 1 ChatInParlour below.
        Button[] buttons = [TableButtons.Instance.Chat, TableButtons.Instance.ChatInParlour];
        var root = layer.Add("GameChat").Fill();
        var guard = root.AddShape("Guard", Color.Clear).Fill().Hidden();
        var panel = root.Add("Panel").Fill().Hidden();
        var sheet = panel.AddSheet("Sheet");
        sheet.AddHeading(Term("Chat/Title"), Width - 60);
        var talk = sheet.AddConversation("Talk", Term("Chat/Write"), sendButton: false).Fill(10, 42, 10, 8);
        var close = sheet.AddRoundButton("Close", "close", flat: true).CentredAt(Width - 24, 23, Sizes.RoundButton, Sizes.RoundButton)
            .OnClick(screen.ChatClicked);
        var keys = panel.Add(new KeyboardPanel { First = talk.Field });

        var chat = root.Add(new GameChatManager
        {
            Talk = talk,
            ChatButton = buttons[0],
            ChatInParlour = buttons[1],
            UnavailableLabel = sheet.AddText("Unavailable", Term("Chat/OnlineOnly"), Lettering.Paragraph, Palette.TextSoft).Fill(24).Object,
            Arrange = Arrange,
            Markers = [.. buttons.Select(AddMarker)],
            Guard = guard.Object,
            Tweener = panel.Add<qvPanelTweener>()
                .State("Enter", _ => { }, Times.Fast, Ease.QuadOut)
                .State("Exit", o => o.AnchoredPosition -= new Vector2(Width + 2 * Left, 0), Times.Fast)
                .BeginAt("Exit"),
        });
        panel.Add(new Modal { IsOpen = () => chat.Shown, Cancel = screen.ChatClicked });
        guard.OnClick(screen.ChatClicked);
        talk.Escaped += screen.CloseChat;
        screen.SetUpFor += chat.Setup;
        screen.ChatToggled += chat.Show;
        return chat;

        static SceneObject AddMarker(Button button)
        {
            var marker = button.AddDisc("NewChat", Palette.News, Palette.Paper, 1.4f).CentredAt(-3, 3, 10, 10, from: 1).Hidden();
            marker.Object.Add(new Pulsate());
            return marker.Object;
        }

        // A column is centred on the middle of the height: 600 high, it starts 300 above. Without
        // one, the anchors span the left edge and the size is relative to it: in a root 700 high,
        // the sheet is 700 - 42 - 22 = 636 high and stands 22 above the bottom.
        void Arrange(float? column)
        {
            close.Object.Active = keys.Enabled = column == null;
            if (column is { } height)
                sheet.At(Left, -height / 2, GameScreenLayout.RoomAtTheSide(root.Width) - Left, height, fromDown: 0.5f);
            else
            {
                (sheet.Object.AnchorMin, sheet.Object.AnchorMax, sheet.Object.Pivot) = (Vector2.Zero, new(0, 1), Vector2.Zero);
                (sheet.Object.AnchoredPosition, sheet.Object.SizeDelta) = (new(Left, Foot), new(Width, -Top - Foot));
            }
        }
    }
}
