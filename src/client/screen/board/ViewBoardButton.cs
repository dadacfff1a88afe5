namespace Vineyard.Client.Table;

/// <summary>Puts a choice of the board aside for a look at what lies behind it, and brings it back.</summary>
public sealed class ViewBoardButton(Button button) : Component
{
    /// <summary>Raised with whether the choice is aside.</summary>
    public event Action<bool>? Changed;

    public bool Aside { get; private set; }

    public static ViewBoardButton AddTo(IElement bar, string name)
    {
        var button = bar.AddPill(name, Term("ViewBoard"), "view").Hidden();
        var view = button.Object.Add(new ViewBoardButton(button));
        button.Clicked += view.Toggle;
        return view;
    }

    /// <summary>Shows or hides the button. The choice is in its place again.</summary>
    public void Offer(bool offered)
    {
        if (Aside) Toggle();
        button.Hidden(!offered).At(BoardLook.Left, ActionBar.Line - Sizes.Button / 2, 104, Sizes.Button);
    }

    public void Toggle()
    {
        Aside = !Aside;
        Object.Find<Text>("Label").Words = Term(Aside ? "Decision/BackToChoice" : "ViewBoard");
        button.At(BoardLook.Left, ActionBar.Line - Sizes.Button / 2, Aside ? 146 : 104, Sizes.Button);
        if (Aside) Object.Add(new Pulsate(1.06f));
        else Object.Get<Pulsate>()!.Destroy();
        Changed?.Invoke(Aside);
    }
}
