namespace Vineyard.Client.Table;

/// <summary>Puts a choice aside for a look at what lies behind it, and brings it back.</summary>
public sealed class ViewBoardButton(Button button) : Component, IFollowsLanguage
{
    /// <summary>Raised with whether the choice is aside.</summary>
    public event Action<bool>? Changed;

    public bool Aside { get; private set; }

    public static ViewBoardButton AddTo(IElement bar, string name)
    {
        var button = bar.AddPill(name, Term("ViewBoard"), "view").Hidden();
        var view = button.Object.Add(new ViewBoardButton(button));
        button.Object.Add(new Pulsate(1.06f));
        button.Clicked += view.Toggle;
        view.Show(aside: false);
        return view;
    }

    /// <summary>Shows or hides the button. The choice is in its place again.</summary>
    public void Offer(bool offered)
    {
        if (Aside)
            Toggle();
        button.Hidden(!offered);
    }

    public void Toggle()
    {
        Show(!Aside);
        Changed?.Invoke(Aside);
        if (!Aside)
            FocusManager.InstanceOrNull?.Follow(null);      // the choice has the keys again
    }

    /// <summary>Sets the button without telling anybody.</summary>
    /// <param name="back">The term for the way back.</param>
    public void Show(bool aside, string back = "Decision/BackToChoice")
    {
        Object.Get<Pulsate>()!.Enabled = Aside = aside;
        Object.GetAbove<KeyboardPanel>()?.Foremost = aside ? button : null;
        var label = Object.Find<Text>("Label");
        label.Words = Term(aside ? back : "ViewBoard");
        Relocalized();
    }

    public void Relocalized() => button.At(BoardLook.Left, ActionBar.Line - Sizes.Button / 2,
        Object.Find<Text>("Label").PreferredSize.X + 1.7f * Sizes.Button, Sizes.Button);
}
