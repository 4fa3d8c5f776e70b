namespace Qingshi.Client.Core;

/// <summary>
/// The place for data under a symmetric cipher. It applies none itself: a patch that needs one fills the two operations in.
/// Key, vector and end marker are settings, written as hexadecimal digits; without all three the service answers nothing.
/// </summary>
public static class CryptoService
{
    public static byte[]? Key => Setting("CipherKey", 32);
    public static byte[]? IV => Setting("CipherIV", 16);
    public static byte[]? cryptoEnd => Setting("CipherEnd", 16);

    /// <summary>The data itself, if it has something before the end marker.</summary>
    public static byte[]? CreateEncryptByte(byte[] data) =>
        Key != null && IV != null && cryptoEnd is { } end && data.Length > end.Length && data.AsSpan().EndsWith(end) ? data : null;

    public static byte[]? CreateDescryptByte(byte[] data) => null;

    static byte[]? Setting(string name, int length) =>
        Preferences.GetText(name) is var digits && digits.Length == 2 * length && digits.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(digits) : null;
}
