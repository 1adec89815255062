using System.Buffers;
using System.Buffers.Text;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Harborbite.Core.Utilities;

/// <summary>
/// The cipher of the tables and the save file: AES in ECB mode, as Base64. It keeps the curious out; it guards no secret.
/// </summary>
public static class Rijandel
{
    /// <summary>The key setting, 32 digits. Another key needs the tables compiled anew, and makes older saves unreadable.</summary>
    public static string TmpTestKey =>
        typeof(Rijandel).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == "CipherKey").Value!;

    public static string RijndaelEncrypt(string plainStr, string keyStr)
    {
        using var aes = Cipher(keyStr);
        return Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(plainStr), PaddingMode.PKCS7));
    }

    /// <exception cref="FormatException">The text is not Base64.</exception>
    /// <exception cref="CryptographicException">The text is cut off or scrambled, or the key is wrong.</exception>
    public static string RijndaelDecrypt(string cipherStr, string keyStr) =>
        Encoding.UTF8.GetString(RijndaelDecrypt(Encoding.UTF8.GetBytes(cipherStr), keyStr));

    /// <summary>The same in UTF-8, for long texts.</summary>
    /// <inheritdoc cref="RijndaelDecrypt(string, string)"/>
    public static byte[] RijndaelDecrypt(ReadOnlySpan<byte> cipherText, string keyStr)
    {
        using var aes = Cipher(keyStr);
        byte[] blocks = new byte[Base64.GetMaxDecodedFromUtf8Length(cipherText.Length)];
        if (Base64.DecodeFromUtf8(cipherText, blocks, out _, out int length) != OperationStatus.Done)
            throw new FormatException("The text is not Base64.");
        return aes.DecryptEcb(blocks.AsSpan(0, length), PaddingMode.PKCS7);
    }

    private static Aes Cipher(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes;
    }
}
