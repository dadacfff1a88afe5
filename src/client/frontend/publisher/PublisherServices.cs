using BelmoraDigital.CrossPromo.Plugin.View;
using BelmoraNet;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Frontend;

/// <summary>How the publisher's server is reached. They are shipped empty; a file of this name in the player's folder holds over that.</summary>
public sealed record PublisherOptions(string Host = "", string ClientId = "", string ClientSecret = "");

/// <summary>The game's side of the publisher's services. Without a host they are off; with one, nothing of them is loaded before they are needed.</summary>
public static class PublisherServices
{
    public const string ProductName = "Vineyard";

    static readonly PerClient<PublisherOptions> Settings = new(Read);

    public static PublisherOptions Options => Settings.Value;

    /// <summary>Gives the menu its sign for the publisher's stall.</summary>
    public static void Offer()
    {
        if (string.IsNullOrWhiteSpace(Options.Host))
            return;
        MenuManager.Instance.ShowPublishersGames = ShowMoreGames;
        MenuManager.Instance.PermissionsUpdated();
        if (ParameterHolder.Instance.IsBelmora)
            korvoIdentityManager.Instance.LoggedOut += LogOut;
    }

    /// <summary>Starts the services unless they run.</summary>
    public static CoreApplication Start() => CoreApplication.IsRunning ? CoreApplication.Instance! : CoreApplication.AddTo(Stage.Current.Root, new()
    {
        ProductName = ProductName,
        Version = ParameterHolder.Version,
        IsDebugBuild = ParameterHolder.IsDebugBuild,
        DataFolder = UserData.Folder,
        Preferences = new Stored(),
        Seal = text => Secrets.Seal(text),
        Unseal = text => Secrets.Open(text),
        OpenAddress = Browser.Open,
    }, new() { RestAPIHostName = Options.Host, ClientId = Options.ClientId, ClientSecret = Options.ClientSecret ?? "" });

    /// <summary>The showcase over the menu, built when it is first asked for.</summary>
    public static CrossPromoView Showcase()
    {
        Start();
        return CrossPromoView.Instance ?? MenuManager.Instance.In(Layer.GameMenu).AddShowcase();
    }

    static void ShowMoreGames() => Showcase().ShowMoreGamesPopup();

    static void LogOut()
    {
        if (CoreApplication.IsRunning)
            CoreApplication.Instance!.OAuthGate?.LogOut();
        else
            BelmoraNet.OAuth2.OAuthGate.Forget(new Stored());
    }

    static PublisherOptions Read()
    {
        try
        {
            return new Options<PublisherOptions>().Value;
        }
        catch (FileNotFoundException e)
        {
            Db.LogWarning("The publisher's services stay off: " + e.Message);
            return new();
        }
    }

    sealed class Stored : IPreferences
    {
        public string? this[string key]
        {
            get => PPrefs.HasKey(key) ? PPrefs.GetString(key) : null;
            set
            {
                if (value == null)
                    PPrefs.DeleteKey(key);
                else
                    PPrefs.SetString(key, value);
            }
        }
    }
}
