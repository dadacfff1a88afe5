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

    static readonly PerClient<byte[]> Key = new(() => ReadKey() ?? MakeKey());

    static string KeyFile => Path.Combine(UserData.Folder, "secrets.key");

    public static bool IsSealed(string text) => text.StartsWith(Mark, StringComparison.Ordinal);

    public static string Seal(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var box = new byte[NonceSize + TagSize + plain.Length].AsSpan();
        RandomNumberGenerator.Fill(box[..NonceSize]);
        using var cipher = new AesGcm(Key.Value, TagSize);
        cipher.Encrypt(box[..NonceSize], plain, box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize));
        return Mark + Convert.ToBase64String(box);
    }

    /// <returns>Null for what is damaged, sealed under another key, or not sealed at all.</returns>
    public static string? Open(string text)
    {
        if (!IsSealed(text))
            return null;
        try
        {
            var box = Convert.FromBase64String(text[Mark.Length..]).AsSpan();
            if (box.Length < NonceSize + TagSize)
                return null;
            var plain = new byte[box.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(Key.Value, TagSize);
            cipher.Decrypt(box[..NonceSize], box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return null;
        }
    }

    static byte[]? ReadKey()
    {
        try
        {
            var key = File.ReadAllBytes(KeyFile);
            if (OperatingSystem.IsWindows())
                key = ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser);
            return key.Length == KeySize ? key : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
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
            UserData.WritePrivately(KeyFile, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Db.LogWarning($"The key for the sign-in can't be saved: {e.Message}");
            UserData.WriteFailed = true;
        }
        return key;
    }
}
