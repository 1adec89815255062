using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Text;

namespace Harborbite.Engine.Storage;

/// <summary>
/// Keeps access tokens and the like apart from the settings and the save, where only this user can read them: sealed to the
/// user's account on Windows, and elsewhere in files that only the owner may open, as SSH keeps its keys.
/// </summary>
public static class SecretStore
{
    internal const string Folder = "secrets";

    private static readonly PerStart<Dictionary<string, string>> changed = new(() => []);

    /// <summary>The secrets that this start has set: the disk may not have them yet.</summary>
    private static Dictionary<string, string> Changed => changed.Value;

    /// <summary>The secret, or empty text if there is none or it is damaged.</summary>
    public static string Get(string name)
    {
        if (Changed.TryGetValue(name, out string? latest))
            return latest;
        try
        {
            return FileWriter.For(PathOf(name)).Read() is { } stored ? Encoding.UTF8.GetString(Unseal(stored)) : "";
        }
        catch (CryptographicException error)
        {
            Log.Warning($"The secret \"{name}\" is damaged: {error.Message}");
            return "";
        }
    }

    /// <summary>Stores the secret, without waiting for the disk; null or empty text removes it.</summary>
    public static void Set(string name, string? secret)
    {
        Changed[name] = secret ?? "";
        FileWriter.For(PathOf(name)).Replace(() => Seal(Encoding.UTF8.GetBytes(secret ?? "")), ownerOnly: true);
    }

    private static string PathOf(string name) =>
        Path.Combine(App.Current.Options.DataFolder, Folder, Convert.ToHexString(Encoding.UTF8.GetBytes(name)));

    private static byte[] Seal(byte[] plain) => IsSealed(plain)
        ? ProtectedData.Protect(plain, optionalEntropy: null, DataProtectionScope.CurrentUser)
        : plain;

    private static byte[] Unseal(byte[] stored) => IsSealed(stored)
        ? ProtectedData.Unprotect(stored, optionalEntropy: null, DataProtectionScope.CurrentUser)
        : stored;

    /// <summary>Not if it was removed, which leaves an empty file.</summary>
    [SupportedOSPlatformGuard("windows")]
    private static bool IsSealed(byte[] secret) => OperatingSystem.IsWindows() && secret.Length > 0;
}
