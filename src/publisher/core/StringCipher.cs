using System.Security.Cryptography;
using System.Text;
using Org.BouncyCastle.Crypto;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Paddings;
using Org.BouncyCastle.Crypto.Parameters;

namespace BelmoraNet.Utils;

/// <summary>Enciphers a text under a pass phrase: Base64 of salt, vector and Rijndael in CBC mode. Its blocks have 256 bits, so AES can't read it.</summary>
public static class StringCipher
{
    public const int Keysize = 256, DerivationIterations = 1000;
    const int Block = Keysize / 8;

    // A wrong pass phrase passes the padding's check once in 300 times; hardly ever does it also give a text.
    static readonly UTF8Encoding Strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public static string Encrypt(string plainText, string passPhrase)
    {
        var head = RandomNumberGenerator.GetBytes(2 * Block);
        return Convert.ToBase64String([.. head, .. Cipher(true, head, passPhrase).DoFinal(Encoding.UTF8.GetBytes(plainText))]);
    }

    /// <summary>Throws for a damaged text or another pass phrase.</summary>
    public static string Decrypt(string cipherText, string passPhrase)
    {
        var bytes = Convert.FromBase64String(cipherText);
        if (bytes.Length < 3 * Block)
            throw new FormatException("The cipher text is too short");
        return Strict.GetString(Cipher(false, bytes, passPhrase).DoFinal(bytes[(2 * Block)..]));
    }

    public static string? TryDecrypt(string cipherText, string passPhrase)
    {
        try
        {
            return Decrypt(cipherText, passPhrase);
        }
        catch (Exception e) when (e is FormatException or CryptoException or DecoderFallbackException)
        {
            return null;
        }
    }

    static PaddedBufferedBlockCipher Cipher(bool enciphers, byte[] head, string passPhrase)
    {
        var key = Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(passPhrase), head[..Block], DerivationIterations, HashAlgorithmName.SHA1, Block);
        var cipher = new PaddedBufferedBlockCipher(new CbcBlockCipher(new RijndaelEngine(Keysize)), new Pkcs7Padding());
        cipher.Init(enciphers, new ParametersWithIV(new KeyParameter(key), head, Block, Block));
        return cipher;
    }
}
