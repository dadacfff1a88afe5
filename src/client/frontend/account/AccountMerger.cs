/*
 * Merges the account whose key is typed into the one that is signed in. Show builds the panel if
 * needed, and Init blanks the own key and fetches it again; Tick then enables the button only
 * while CanMerge holds. After a confirmation the private Merge closes the panel and sends the
 * call, and AskAgain repeats it if the outcome is unknown. The own key changes only through Keep,
 * which also masks it and updates the buttons.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Frontend;

/// <summary>Folds another account into this one. Whoever has an account's key can take it, so the own key is shown only on request.</summary>
public sealed class AccountMerger : qvSceneSingleton<AccountMerger>
{
    const int KeyPart = 9;

    string mergeKey = "";
    /// <summary>
    /// Counts the openings, so that a late answer to an earlier one is dropped instead of replacing
    /// the newer key.
    /// </summary>
    int opening;

    public required qvPanelTweener Tweener { private get; init; }
    public required Text KeyText { private get; init; }
    public required InputField OtherKey { private get; init; }
    public required Button MergeButton { private get; init; }
    public required Button CopyButton { private get; init; }

    string Typed => OtherKey.Content.Trim();
    /// <summary>
    /// Needs the own key to be loaded, a different key typed, and nine characters after the last
    /// dash: "12-ABCDEFGHI" has length 12 and its dash at 2, and 12 - 2 - 1 = 9. Without a dash the
    /// index is -1 and the test fails.
    /// </summary>
    bool CanMerge => mergeKey != "" && Typed != mergeKey && Typed.LastIndexOf('-') is var dash and >= 0 && Typed.Length - dash - 1 == KeyPart;

    public static void Show()
    {
        var panel = InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddAccountMerger();
        panel.Init();
        panel.Tweener.Enter();
    }

    public void Init()
    {
        Keep("");       // it may have been another account's
        var current = ++opening;
        NetHelpers.AccountMergeInfos().Done(key =>
        {
            if (current == opening && !Destroyed)
                Keep(key);
        });
    }

    public void Hide() => Tweener.Exit();

    public void CopyToClipboard()
    {
        // Copies the whole key even while only dots are shown; an empty key can't get here by the
        // button, which Keep disables.
        Stage.Input.Clipboard.Text = mergeKey;
        KeyText.Words = Term("Account/KeyCopied");
    }

    /// <summary>Shows the own key: whole in the panel, and its two parts in the message box.</summary>
    public async Promise Clicked()
    {
        var asked = await Net.Social.MergeKey();
        // The player may have closed the panel during the call, and the key must not appear after
        // that.
        if (Destroyed || Tweener.CurrentTransition != "Enter")
            return;
        if (asked.IsError)
        {
            LoadingBlockerManager.Tell(Refusals.Explain(asked));
            return;
        }
        // Keep masks the text, so the line that shows the key has to follow it.
        Keep(asked.Value.String ?? "");
        KeyText.Words = Literal(mergeKey);
        // A split gives at least one part, but the second is missing if the key has no dash.
        var parts = mergeKey.Split('-');
        LoadingBlockerManager.Tell(Term("Account/Id", parts[0]) + Literal("\n") + Term("Account/Key", parts.ElementAtOrDefault(1) ?? ""), large: true);
    }

    public void Merge()
    {
        // Taken before the question, so the key that is merged is the one that was checked,
        // whatever the field holds by the time of the answer.
        var other = Typed;
        if (CanMerge)
            YesNoActionPanelManager.Instance.Init(Term("Account/MergeConfirmation"), yes: () => _ = Merge(other), careful: true);
    }

    protected override void Tick() => MergeButton.Interactable = CanMerge;

    async Promise Merge(string other)
    {
        Hide();
        LoadingBlockerManager.Instance.ShowBlock(Term("Account/MergingAccounts"));
        var merged = await Net.Social.MergeAccountIntoThisAccount(new(other));
        // Only a refusal is a definite no. After any other error the server may have merged
        // already, so it is asked again.
        if (merged is { IsError: true, Fate: not CallFate.Refused })
        {
            LoadingBlockerManager.Tell(Term("Account/MergeNotKnown"));
            merged = await AskAgain(other);
        }
        // Another account signed in during the wait, so this result is not reported to it.
        if (merged.Error == ITokens.Cancel)
            return;
        if (merged.IsError)
            Db.LogError("Merge failed.");
        else
            Db.Log("Merge successful.");
        LoadingBlockerManager.Tell(Term(merged.IsError ? "Account/MergeFail" : "Account/MergeSuccess"));
    }

    /// <summary>After each return of the connection the server is asked the same again, which does no harm, until it has answered.</summary>
    static async Task<ValueOrError<EmptySignal>> AskAgain(string other)
    {
        // The account is remembered because the wait can outlast a logout, and a repeated call
        // would then merge into the wrong one.
        var (account, merged) = (korvoIdentityManager.Instance.korvoId, ValueOrError<EmptySignal>.Fail(""));
        while (merged is { IsError: true, Fate: not CallFate.Refused })
        {
            var back = new TaskCompletionSource();
            // The connection may return twice before the handler is removed; TrySetResult ignores
            // the second time, where SetResult would throw.
            void Return() => back.TrySetResult();
            Net.CoreHub.Returned += Return;
            await back.Task;
            Net.CoreHub.Returned -= Return;
            if (korvoIdentityManager.Instance.korvoId != account)
                return ValueOrError<EmptySignal>.Fail(ITokens.Cancel, CallFate.Refused);
            merged = await Net.Social.MergeAccountIntoThisAccount(new(other));
        }
        return merged;
    }

    void Keep(string key)
    {
        mergeKey = key;
        // The number of dots is fixed, so it doesn't tell the key's length; "…" stands for a key
        // that isn't there yet.
        KeyText.Words = Literal(key == "" ? "…" : new('•', 24));
        (CopyButton.Interactable, MergeButton.Interactable) = (key != "", CanMerge);
    }
}
