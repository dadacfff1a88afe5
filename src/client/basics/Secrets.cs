using System.Security.Cryptography;
using System.Text;

namespace Vineyard.Client.Basics;

/// <summary>
/// Seals what must not lie in the preferences in the clear. The key is a file of its own that only the player can read, so a copy of the
/// preferences gives nothing away. Any thread may call.
/// </summary>
public static class Secrets
{
    const string Mark = "sealed:";
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    static readonly PerClient<byte[]?> Known = new(() => null);
    static readonly Lock Gate = new();

    static string KeyFile => Path.Combine(UserData.Folder, "secrets.key");

    static byte[] Key
    {
        get
        {
            lock (Gate)
                return Known.Value ?? FindKey();
        }
    }

    /// <summary>False while another program holds the key.</summary>
    public static bool HasKey => Known.Value != null;

    public static bool IsSealed(string text) => text.StartsWith(Mark, StringComparison.Ordinal);

    /// <param name="whose">The text opens only for whoever names it again.</param>
    public static string Seal(string text, string whose = "")
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var box = new byte[NonceSize + TagSize + plain.Length].AsSpan();
        RandomNumberGenerator.Fill(box[..NonceSize]);
        using var cipher = new AesGcm(Key, TagSize);
        cipher.Encrypt(box[..NonceSize], plain, box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize), Encoding.UTF8.GetBytes(whose));
        return Mark + Convert.ToBase64String(box);
    }

    /// <returns>Null for what is damaged, somebody else's, sealed under another key, or not sealed at all.</returns>
    public static string? Open(string text, string whose = "")
    {
        if (!IsSealed(text))
            return null;
        try
        {
            var box = Convert.FromBase64String(text[Mark.Length..]).AsSpan();
            if (box.Length < NonceSize + TagSize)
                return null;
            var plain = new byte[box.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(Key, TagSize);
            cipher.Decrypt(box[..NonceSize], box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize), plain, Encoding.UTF8.GetBytes(whose));
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return null;
        }
    }

    /// <summary>The key is read again, as at the next start.</summary>
    internal static void Forget() => Known.Value = null;

    // What the key has sealed must open again, so one that can't be read now is replaced for the moment only.
    static byte[] FindKey()
    {
        try
        {
            return Known.Value = ReadKey() ?? MakeKey();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The key for the sign-in can't be read now, and stays as it is: {e.Message}");
            return RandomNumberGenerator.GetBytes(KeySize);
        }
    }

    /// <summary>Null when there is none, or it is damaged.</summary>
    static byte[]? ReadKey()
    {
        try
        {
            var key = PatientFiles.Try(() => File.ReadAllBytes(KeyFile));
            if (OperatingSystem.IsWindows())
                key = ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser);
            return key.Length == KeySize ? key : null;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException or CryptographicException)
        {
            return null;
        }
    }

    // A key that can't be stored still serves this run.
    static byte[] MakeKey()
    {
        var key = RandomNumberGenerator.GetBytes(KeySize);
        try
        {
            using var alone = PatientFiles.Lock(KeyFile + ".lock");
            if (ReadKey() is { } made)      // by another game that has just started too
                return made;
            var stored = OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key;
            PatientFiles.Replace(KeyFile, stored, KeyFile + ".new", isPrivate: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Db.LogWarning($"The key for the sign-in can't be saved: {e.Message}");
            UserData.WriteFailed = true;
        }
        return key;
    }
}
