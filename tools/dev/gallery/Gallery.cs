using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The pages with all that screens are made of, one at a time.</summary>
sealed class Gallery(int first) : Component
{
    /// <summary>A new page is a line here and a method that fills an empty sheet of 978 x 550.</summary>
    public static readonly IReadOnlyList<(string Name, Action<SceneObject> Build)> Pages =
    [
        ("Buttons", ButtonsPage.Build),
        ("Fields", FieldsPage.Build),
        ("Dialog", DialogPage.Build),
    ];

    protected override void Wake()
    {
        Object.Fill();
        Show(first);
    }

    void Show(int index)
    {
        foreach (var child in Object.Children.ToArray()) child.Destroy();
        Object.AddShape("Table", Color.Hex("#F3E6CA")).Grained().Fill();
        Pages[index].Build(Object.Add(Pages[index].Name).Centred(Sizes.Canvas.X, Sizes.Canvas.Y));
    }
}
