namespace Vineyard.Client.Identity;

/// <summary>A notice over the sign-in panels. Notices that come together are shown one after another.</summary>
public sealed class InfoPanel : qvSceneSingleton<InfoPanel>
{
    readonly Queue<(Words Text, TaskCompletionSource Read)> notices = [];

    public required qvPanelTweener Tweener { private get; init; }
    public required Text Text { private get; init; }

    public static InfoPanel Get() => InstanceOrNull ?? Layers.Of(Layer.SignIn).AddInfoPanel();

    /// <summary>Ends when the player has pressed "OK".</summary>
    public Task Show(Words text)
    {
        var read = new TaskCompletionSource();
        notices.Enqueue((text, read));
        Text.Words = notices.Peek().Text;
        Tweener.Enter();
        return read.Task;
    }

    public void OnOkClicked()
    {
        if (!notices.TryDequeue(out var shown))
            return;
        if (notices.TryPeek(out var next))
            Text.Words = next.Text;
        else
            Tweener.Exit();
        shown.Read.SetResult();
    }
}
