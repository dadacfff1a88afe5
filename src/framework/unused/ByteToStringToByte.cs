namespace korvo.BaseLogic;

/// <summary>Bytes as Base64 text and back.</summary>
public static class ByteToStringToByte
{
    public static string ByteArrayToString(byte[] bytes) => Convert.ToBase64String(bytes);
    public static byte[] StringToByteArray(string text) => Convert.FromBase64String(text);
}
