/*
 * Builds the usual consent sheet, gives the lines of its three documents other labels, and adds a
 * Gate that lets "Agree" be pressed by the state of the ticks.
 */
namespace Vineyard.Client.Frontend;

static class OlderConsent
{
    /// <summary>The documents by their names alone. "I agree" stays shut until all are ticked.</summary>
    public static void AddOlderConsent(this IElement parent)
    {
        var sheet = parent.AddConsent().Object;
        foreach (var (name, term) in new[]
        {
            ("License", "privacysigner_eulabutton"), ("Terms", "privacysigner_termsofusebutton"), ("Privacy", "privacysigner_privacybutton"),
        })
            sheet.Find(name + "Line")!.Find<Text>("Label").Words = Term(term);
        // The toggles are gathered once, here; one added to the sheet later wouldn't be waited
        // for.
        sheet.Add(new Gate(sheet.Find<Button>("Agree"), [.. sheet.AllBelow<Toggle>(includeInactive: true)]));
    }

    sealed class Gate(Button agree, Toggle[] ticks) : Component
    {
        /// <summary>
        /// A toggle that isn't live doesn't hold the button back.
        /// </summary>
        protected override void Tick() => agree.Interactable = ticks.All(tick => tick.On || !tick.Live);
    }
}
